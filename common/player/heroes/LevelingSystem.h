#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/Enum.h"
#include "base/Fields.h"

namespace Trelvane::Common
{
    struct Character;
    struct Player;

    // Features that a level opens.
    ENUM(LvlRewardFeaturesTypes, int, None, CraftCustom, CraftMelt, CraftPerks, CraftFiering, CraftElementSlot5,
         CraftElementSlot6, CraftPerkSlot5, CraftPerkSlot6, CraftPerkSlot7, CraftPerkSlot8)

    // What comes with a level.
    struct LevelReward
    {
        int Lvl = 0;
        std::vector<std::string> Items;
        std::vector<std::string> Reciepts;
        std::optional<std::vector<std::string>> Tasks;
        std::vector<LvlRewardFeaturesTypes> LevelFeatures;

        FIELDS(Lvl, Items, Reciepts, Tasks, LevelFeatures)
    };
}

namespace Trelvane::Common::LevelingSystem
{
    // A new level gives nothing by itself: the hero chooses (Levelup).
    inline void LevlUp(Player&, Character&, bool /*zerolevel*/) {}

    // The craft level that opens a feature; 0 when none does.
    int GetFeatureLvl(LvlRewardFeaturesTypes feat);
}
