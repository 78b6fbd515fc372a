/*
 * Pairs a character's equipment with a player's inventory, and offers the equipment alone in a
 * second container; the types behind the references are just declared here.
 */
#pragma once

#include "base/Fields.h"
#include "base/Ref.h"

namespace Trelvane::Common
{
    struct CharacterEquipment;
    struct PlayerInventory;

    struct PlayerContainer
    {
        Ref<CharacterEquipment> Equipments;
        Ref<PlayerInventory> Inventory;

        FIELDS(Equipments, Inventory)
    };

    struct EquipmentListContainer
    {
        Ref<CharacterEquipment> Equipments;

        FIELDS(Equipments)
    };
}
