#pragma once

#include <optional>
#include <vector>

#include "common/player/bonuses/EBonus.h"
#include "common/player/goods/AnyItem.h"

namespace Trelvane::Common
{
    struct League;
    struct PlayerUnlock;
}

// How the things that a player has unlocked come to higher forms, and what his next unlock takes.
namespace Trelvane::Common::Unlocking
{
    // The buildings of later leagues keep step with the first of their sort; all else has a way of its own.
    bool IsFollower(const AnyItem& prize);
    void KeepStep(PlayerUnlock& unlock);

    // Those with a way of their own of which the next prize can be taken.
    std::vector<AnyItem> GetNextPrizes(const PlayerUnlock& unlock);

    // The kind of pieces of which he lacks the most for the two unlocks to which he is nearest, of those that his
    // league allows. No luck is in it: else some would wait four times as long as others.
    EBonus GetNextPiece(const PlayerUnlock& unlock, const League& league);
}
