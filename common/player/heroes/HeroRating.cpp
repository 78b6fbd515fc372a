/*
 * Derives a hero's title and award bonus from Flags, and keeps combat power twice because the
 * location and the month end at different times.
 */
#include "common/player/heroes/HeroRating.h"

#include "base/Records.h"
#include "common/player/MainConstants.h"
#include "common/player/progress/PlayerRating.h"

namespace Trelvane::Common
{
    RECORDS(HeroRating)

    int HeroRating::GetZvanieLich() const
    {
        return PlayerRating::GetZvanieLich(Flags.Value);
    }

    float HeroRating::GetAPBonus() const
    {
        return static_cast<float>(GetZvanieLich()) * MainConstants::ZvanieAPBonus;
    }

    void HeroRating::SetCp(int cp)
    {
        Cp.Set(cp);
        CpLocation.Set(cp);
    }

    void HeroRating::EndLocation()
    {
        Days.Clear();
        Flags.Clear();
        CpLocation.Clear();
        // Clear is not relied on for Max here; the other parameters get Clear alone.
        CpLocation.Max = 0;
    }
}
