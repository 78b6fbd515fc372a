/*
 * Turns the ratings of a victory into numbers and back.
 */
#include "common/player/rewards/VictoryResults.h"

#include <algorithm>

#include "base/Records.h"
#include "common/equipment/ERarety.h"
#include "common/player/rewards/Lootbox.h"

namespace Trelvane::Common
{
    RECORDS(VictoryResults, VictoryResultsInt)

    VictoryResults VictoryResultsInt::ToVictoryResults() const
    {
        // Clamps before the cast, since ERarety is a uint8_t and 256 would wrap to 0. So -1
        // becomes 0, and 256 becomes Legend.
        const auto rarety = [](int value)
        { return static_cast<ERarety>(std::clamp<int>(value, 0, ToNumber(ERarety::Legend))); };
        return {rarety(Luck), rarety(Aid), rarety(Mastery)};
    }

    VictoryResultsInt VictoryResults::ToVictoryResultsInt() const
    {
        // Gold and Prizes are left out, so a round trip loses them.
        return {ToNumber(Luck), ToNumber(Aid), ToNumber(Mastery)};
    }
}
