/*
 * Keeps six separate dates, one for each pairing of a rating with a grade, so that each can move
 * on independently.
 */
#pragma once

#include "base/DateTime.h"
#include "base/Fields.h"

namespace Trelvane::Common
{
    // When each rating of a victory last was epic (2) and legendary (3).
    struct LastVictoryBonusResults
    {
        DateTime Aid2;
        DateTime Aid3;
        DateTime Luck2;
        DateTime Luck3;
        DateTime Mastery2;
        DateTime Mastery3;

        FIELDS(Aid2, Aid3, Luck2, Luck3, Mastery2, Mastery3)

        LastVictoryBonusResults() = default;
        // Gives all three ratings the same two starting dates. Both parameters are DateTime, so
        // swapped arguments would compile unnoticed.
        LastVictoryBonusResults(DateTime epic, DateTime legend)
            : Aid2(epic), Aid3(legend), Luck2(epic), Luck3(legend), Mastery2(epic), Mastery3(legend)
        {
        }
    };
}
