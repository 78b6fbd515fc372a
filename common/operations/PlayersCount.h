#pragma once

#include "base/Fields.h"

namespace Trelvane::Common
{
    // How strong the players of a location are; encounters are opened to match.
    struct PlayersCount
    {
        int Players = 0;
        int CP = 0;

        FIELDS(Players, CP)

        PlayersCount() = default;
        PlayersCount(int players, int cp) : Players(players), CP(cp) {}

        int GetForce() const;
        float GetPlayers() const { return static_cast<float>(Players); }
    };
}
