/*
 * Carries the figures, results and prizes of the summary after a victory.
 */
#pragma once

#include <vector>

#include "common/player/goods/AnyItem.h"
#include "common/player/rewards/EWinResult.h"
#include "common/terra/ELocation.h"
#include "common/util/Count.h"

namespace Trelvane::Common
{
    struct Player;
    struct TerraPlayer;

    // The summary after a victory.
    struct WinResult
    {
        // The value of the player's rating by days, as DaysRating is the place in it.
        int Days = 0;
        int DaysRating = 0; // the player's place by days
        ELocation Location{};
        std::vector<Count<EWinResult>> Results;
        std::vector<AnyItem> Prizes;
        std::vector<AnyItem> BigPrizes;

        FIELDS(Days, DaysRating, Location, Results, Prizes, BigPrizes)

        WinResult() = default;
        // A null terraPlayer is allowed and logged. The constructor sets Days, DaysRating and
        // Results; the other fields are for the caller.
        WinResult(const Player& player, const TerraPlayer* terraPlayer, bool all);
    };
}
