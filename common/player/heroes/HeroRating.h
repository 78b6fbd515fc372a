#pragma once

#include "common/player/progress/RatingParametr.h"

namespace Trelvane::Common
{
    // What a hero is ranked by.
    struct HeroRating
    {
        RatingParametr Days;
        RatingParametr Cp;         // combat power over the month
        RatingParametr CpLocation; // combat power in the current location
        RatingParametr Flags;      // the hero's half of the player's title

        FIELDS(Days, Cp, CpLocation, Flags)

        int GetZvanieLich() const;
        float GetAPBonus() const; // share of additional award points in loot boxes

        void AddDay() { Days.Add(1); }
        void SetCp(int cp);
        void EndLocation();
        void EndMonth() { Cp.Clear(); }
    };
}
