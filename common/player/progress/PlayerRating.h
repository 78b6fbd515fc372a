#pragma once

#include "common/player/goods/ECurrency.h"
#include "common/player/progress/EZvanie.h"
#include "common/player/progress/RatingParametr.h"

namespace Trelvane::Common
{
    struct Character;
    struct GoalType;
    struct PlayerTargets;

    // What a player is ranked by, and the title that follows from it.
    struct PlayerRating
    {
        RatingParametr Days;
        RatingParametr Main; // targets of the three kinds, over all locations
        RatingParametr Save;
        RatingParametr Explore;
        RatingParametr CpMonth; // combat power over the month
        RatingParametr TerraCP;
        RatingParametr OperCP;
        RatingParametr Goals; // the player's half of the title
        RatingParametr Brigad;

        FIELDS(Days, Main, Save, Explore, CpMonth, TerraCP, OperCP, Goals, Brigad)

        // The way to the next title: of the player's goals and of a hero's flags.
        static const GoalType& GoalsProgress();
        static const GoalType& FlagsProgress();

        static int GetZvanieLich(int lich);
        static int GetZvanieColor(int color);
        int GetZvanieColor() const { return GetZvanieColor(Goals.Value); }

        static EZvanie GetZvanie(int lich, int color);
        EZvanie GetZvanie(int charFlags) const { return GetZvanie(charFlags, Goals.Value); }
        EZvanie GetZvanie(const Character* character) const;

        bool IsSoft() const { return Days.Place == 1; }

        // The chaos currency that a place by monthly combat power earns, or None.
        ECurrency GetChaos() const { return GetChaos(CpMonth.Place); }
        static ECurrency GetChaos(int ratingCP);

        void EndLocation(const PlayerTargets& targets);
        bool IsCanOperations() const { return Days.Value >= 10; }
    };
}
