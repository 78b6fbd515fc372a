/*
 * Holds the fixed table of leagues and finds rows in it by index, by hero, by citizens or by
 * level. The two searches by number share Highest, which relies on the order of the rows.
 * CurrentLeague is shared by the whole process and points into the table; SetLeague moves it.
 */
#include "common/player/progress/LeagueData.h"

#include <algorithm>
#include <stdexcept>
#include <string>

#include "base/Records.h"
#include "common/player/heroes/Character.h"

namespace Trelvane::Common
{
    RECORDS(League)
}

namespace Trelvane::Common::LeagueData
{
    namespace
    {
        // clang-format off
        constinit const League Leagues[] = {
            // number, index, terras, gold bonus, to gold, citizens, level, loyalists, buildings,   enemies
            {       5,     0,      2,       1.0f,    1.0f,        0,     0,         0,         0,         0},
            {       4,     1,      2,      1.25f,    1.4f,      700,    12,       500,     1'000,     5'000},
            {       3,     2,      2,      1.75f,    2.0f,    1'800,    24,     1'500,     3'000,    15'000},
            {       2,     3,      2,       2.5f,    2.8f,    4'500,    36,     4'500,     9'000,    45'000},
            {       1,     4,      2,       3.5f,    3.8f,   10'000,    48,    13'500,    27'000,   135'000},
            {       0,     5,      2,       4.5f,    4.8f,   22'000,    60,    40'500,    81'000,   405'000},
            {      -1,     6,      2,       4.5f,    4.8f,   90'000,   999,   121'500,   243'000, 1'215'000},
        };
        // clang-format on

        const League& Highest(int League::* needed, int reached)
        {
            // Finds the first row that needs more than `reached` and steps back one. Level 30
            // stops at the row needing 36, so the result is index 2, which needs 24; exactly 36
            // already gives index 3. The searched column must ascend down the table. A number
            // below the first row's need, such as a negative one, gives row 0.
            const auto next = std::ranges::upper_bound(Leagues, reached, {}, needed);
            return next == Leagues ? Leagues[0] : next[-1];
        }
    }

    constinit const League* CurrentLeague = &Leagues[0];

    std::span<const League> All()
    {
        return Leagues;
    }

    const League& GetLeague(int index)
    {
        // The index is also the position in the table, so the rows must keep their Index values in
        // step with their order.
        if (index < 0 || index >= static_cast<int>(std::size(Leagues)))
            throw std::out_of_range("there is no league " + std::to_string(index));
        return Leagues[index];
    }

    const League& GetLeague(const Character& c)
    {
        return GetLeague(c.League);
    }

    bool IsLeagueActive(const Character& c, int citizens, int leagueIndex)
    {
        const auto& league = GetLeague(leagueIndex);
        // Both needs must be met: for index 1, a hero of level 12 with 699 citizens is still
        // refused.
        return c.Level >= league.NeededLevel && citizens >= league.NeededCitizensCount;
    }

    void SetLeague(int index)
    {
        // GetLeague throws before the assignment, so a bad index leaves the previous league in
        // place.
        CurrentLeague = &GetLeague(index);
    }

    const League& GetCurrentLeagueByCitizensCount(int count)
    {
        return Highest(&League::NeededCitizensCount, count);
    }

    const League& GetCurrentLeagueByLevalCount(int levelCount)
    {
        return Highest(&League::NeededLevel, levelCount);
    }
}
