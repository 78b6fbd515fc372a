/*
 * Interprets Stop, which means uses for a counted bonus and an end time for the others; IsCount
 * decides which, and the remaining methods rely on it.
 */
#include "common/player/bonuses/PlayerActiveBonus.h"

#include <fmt/format.h>

#include "base/Records.h"
#include "common/player/Times.h"

namespace Trelvane::Common
{
    RECORDS(PlayerActiveBonus)

    bool PlayerActiveBonus::IsCount() const
    {
        // Adding a kind here changes the meaning of Stop values already stored for it.
        return Id == EBonus::PStartrPackX2 || Id == EBonus::ProgressAP || Id == EBonus::B01GapResistance ||
               Id == EBonus::PLoyalistsForce;
    }

    int PlayerActiveBonus::GetFullCount() const
    {
        return Id == EBonus::ProgressAP ? 2 : 1;
    }

    bool PlayerActiveBonus::IsOver() const
    {
        // A counted bonus ends at zero uses; a timed one still stands in the second equal to Stop.
        return IsCount() ? Stop < 1 : Stop < Times::Now;
    }

    std::string PlayerActiveBonus::ToString() const
    {
        return fmt::format("{0}: {1}", NameOf(Id), IsCount() ? Stop : Times::GlobalSecondsFromNow(Stop));
    }
}
