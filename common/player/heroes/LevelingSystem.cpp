/*
 * Finds the craft level that opens a feature by searching the craft rewards in table order.
 */
#include "common/player/heroes/LevelingSystem.h"

#include <algorithm>

#include "base/Records.h"
#include "common/player/DomainConfiguration.h"

namespace Trelvane::Common
{
    RECORDS(LevelReward)

    int LevelingSystem::GetFeatureLvl(LvlRewardFeaturesTypes feat)
    {
        // The first row that lists the feature wins. CraftMelt gives 10, the row's Lvl and not its
        // index 5; CraftPerks is in no row and gives 0.
        for (const auto& reward : DomainConfiguration::CraftLevelRewards)
            if (std::ranges::find(reward.LevelFeatures, feat) != reward.LevelFeatures.end())
                return reward.Lvl;
        return 0;
    }
}
