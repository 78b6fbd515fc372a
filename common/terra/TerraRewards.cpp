/*
 * Draws the rewards that a cell offers and answers questions about reward markers. GenerateRewards
 * fills only Rewards, so Positions is still empty in its result and GetPosition finds nothing
 * until markers are added.
 */
#include "common/terra/TerraRewards.h"

#include <algorithm>

#include "common/util/CollectionsExtensions.h"
#include "common/util/MathExtensions.h"

namespace Trelvane::Common
{
    bool TerraReward::IsMahpella() const
    {
        return std::ranges::find(TerraRewards::RewardCapsule, R) != TerraRewards::RewardCapsule.end();
    }

    bool TerraReward::IsNeedIco() const
    {
        // Tests by exclusion, so a kind newly added to the enum needs an icon unless it is listed
        // here.
        return R != ETerraReward::Flag && R != ETerraReward::Anomaly && R != ETerraReward::Collection &&
               R != ETerraReward::Person;
    }

    std::string TerraReward::ToString() const
    {
        return NameOf(R);
    }

    Ref<TerraRewards> TerraRewards::GenerateRewards()
    {
        auto rewards = MakeRef<TerraRewards>();
        rewards->Rewards.push_back(MathExtensions::RandomS(RewardUsual));
        // The second draw does not look at the first, so the same reward can come twice.
        if (MathExtensions::Rnd.NextDouble() > 0.5)
            rewards->Rewards.push_back(MathExtensions::RandomS(RewardUsual));
        return rewards;
    }

    Ref<TerraReward> TerraRewards::GetPosition(ETerraReward type) const
    {
        return CollectionsExtensions::Find(Positions, [type](const auto& marker) { return marker->R == type; });
    }
}
