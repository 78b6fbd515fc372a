/*
 * Accumulates lifetime totals and medals, and converts a total into a fractional reward level that
 * grows ever more slowly.
 */
#include "common/player/progress/TotalResults.h"

#include <algorithm>
#include <cmath>

#include "base/Records.h"

namespace Trelvane::Common
{
    RECORDS(Medal, TotalResults)

    namespace
    {
        constexpr float LevelGrowth = 1.4f;
    }

    bool TotalResults::IsApostateLevelOpen(EApostateLevel level) const
    {
        return ApostateLevel >= ToNumber(level) - 1;
    }

    void TotalResults::OnCaptureTerra(int capturedTerras, int maxTerraCount)
    {
        TotalTerraCount += capturedTerras;
        MaxTerraCount = std::max(MaxTerraCount, maxTerraCount);
    }

    float TotalResults::GetRewards(int currentCost, float firstBonus)
    {
        const float share = static_cast<float>(currentCost) / firstBonus;
        // The first level fills linearly, then each further one needs 1.4 times the total. With
        // firstBonus 50, a total of 25 gives 0.5, 50 gives 1 and 70 gives 2; both branches meet at
        // 1.
        return share < 1 ? share : std::log(share) / std::log(LevelGrowth) + 1;
    }

    float TotalResults::GetRewardsCost(int reward, float firstBonus)
    {
        return reward < 2 ? firstBonus : std::pow(static_cast<float>(reward) * firstBonus, LevelGrowth);
    }

    const Medal* TotalResults::GetMedal(EMedal m) const
    {
        const auto found = std::ranges::find(Medals, m, &Medal::Id);
        // The pointer leads into Medals, so adding a new medal may invalidate it.
        return found == Medals.end() ? nullptr : &*found;
    }

    void TotalResults::AddMedal(EMedal m)
    {
        if (auto* medal = const_cast<Medal*>(GetMedal(m)))
            ++medal->Count;
        else
            Medals.emplace_back(m, 1);
    }
}
