#pragma once

#include <string>
#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"

namespace Trelvane::Common
{
    struct BaseElementArmor;

    // How far the player has come in craft.
    struct PlayerCraft
    {
        std::string NextCraftQuest; // the one to play next
        int CountCompleteMediumArmor = 0;
        int CountCompleteLightArmor = 0;
        int ArmorTimer = 0; // global second until which the armour craft waits
        int Armor = 0;
        std::string LastQuest; // the one played last
        std::vector<Ref<BaseElementArmor>> ArmorParts;

        FIELDS(NextCraftQuest, CountCompleteMediumArmor, CountCompleteLightArmor, ArmorTimer, Armor, LastQuest,
               ArmorParts)

        void SetNextCraftQuest(const std::string& quest) { NextCraftQuest = quest; }
    };
}
