#pragma once

#include <span>

#include "common/player/progress/League.h"

namespace Trelvane::Common
{
    struct Character;
}

// The leagues. The last row closes the table: no hero gets there by level.
namespace Trelvane::Common::LeagueData
{
    constexpr int LevelPerLeague = 12;
    constexpr int MaxCitizensCount = 22'000;

    // The league of the player at this screen; it sets what drones are worth. The server, which serves many
    // players, sets it for the one whose request it answers.
    extern const League* CurrentLeague;

    std::span<const League> All();
    const League& GetLeague(int index); // throws outside the table
    const League& GetLeague(const Character& c);
    void SetLeague(int index);

    // Whether a hero is strong enough for a league, and his player's citizens many enough.
    bool IsLeagueActive(const Character& c, int citizens, int leagueIndex);

    // The highest league that the number reaches.
    const League& GetCurrentLeagueByCitizensCount(int count);
    const League& GetCurrentLeagueByLevalCount(int levelCount);
}
