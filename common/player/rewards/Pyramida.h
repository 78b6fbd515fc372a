#pragma once

#include <span>
#include <string>
#include <vector>

#include "base/Fields.h"
#include "common/player/bonuses/EBonus.h"
#include "common/social/SocialReward.h"

namespace Trelvane::Common
{
    // The rewards that the player has received on the pyramid of likes.
    struct Pyramida
    {
        std::vector<EBonus> PyramidRewards; // in the order received
        bool IsReferall = false;            // the player came through a referral

        FIELDS(PyramidRewards, IsReferall)

        void AddRevard(EBonus ePyramid);
        bool HasReward(EBonus ePyramid) const;
        EBonus GetNextReward() const; // EndPiramida when there is none
        std::string ToString() const;
    };
}

// The pyramid: what each reward costs in likes on top of those before it.
namespace Trelvane::Common::PyramidRewardsList
{
    std::span<const SocialReward> Rewards();
    const SocialReward* Get(EBonus id);
}
