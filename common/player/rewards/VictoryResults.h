/*
 * Holds the ratings of a victory in two forms, as ERarety together with gold and prizes, and as
 * bare numbers; each converts to the other.
 */
#pragma once

#include "base/Fields.h"
#include "base/Ref.h"

namespace Trelvane::Common
{
    // The underlying type must be named, or the members below could not be of this type without
    // its full definition.
    enum class ERarety : uint8_t;
    struct Lootbox;
    struct VictoryResults;

    // The ratings of a victory as numbers.
    struct VictoryResultsInt
    {
        int Luck = 0;
        int Aid = 0;
        int Mastery = 0;

        FIELDS(Luck, Aid, Mastery)

        VictoryResults ToVictoryResults() const; // the best rating is Legend
    };

    struct VictoryResults
    {
        ERarety Luck{};
        ERarety Aid{};
        ERarety Mastery{};
        float Gold = 0;
        Ref<Lootbox> Prizes;

        FIELDS(Luck, Aid, Mastery, Gold, Prizes)

        VictoryResultsInt ToVictoryResultsInt() const;
    };
}
