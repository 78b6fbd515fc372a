/*
 * Describes items of the shop and the hero as plain records that differ in the fields they add.
 * BaseItem stands at the root, and BasePurchaseItem and BaseCraftHero lengthen the chain while the
 * other structs derive from it directly. Each struct hands its base and its own fields to
 * FIELDS_AFTER.
 */
#pragma once

#include "common/player/IEntity.h"

namespace Trelvane::Common
{
    // A thing with a price and a picture.
    struct BaseItem : IEntity
    {
        int Price = 0;
        int HammerPrice = 0;
        std::string Sprite;
        int RequiredLevel = 0; // of the hero

        // A new field has to be named here too, or FIELDS_AFTER knows nothing of it.
        FIELDS_AFTER(IEntity, Price, HammerPrice, Sprite, RequiredLevel)
    };

    struct BasePurchaseItem : BaseItem
    {
        double CrystalPrice = 0;

        FIELDS_AFTER(BaseItem, CrystalPrice)
    };

    struct BaseCraftHero : BasePurchaseItem
    {
        int Health = 0;

        FIELDS_AFTER(BasePurchaseItem, Health)
    };

    struct BaseCraftMic : BaseItem
    {
        FIELDS_AFTER(BaseItem)
    };

    struct BaseCraftPart : BaseItem
    {
        FIELDS_AFTER(BaseItem)
    };

    struct BaseNonEquipment : BaseItem
    {
        FIELDS_AFTER(BaseItem)
    };

    ENUM(PerkTypes, int, QuestPerk, CustomGame, Hided)

    struct BasePerk : BaseItem
    {
        std::string Number;
        PerkTypes PerkType = PerkTypes::QuestPerk;

        FIELDS_AFTER(BaseItem, Number, PerkType)
    };
}
