#pragma once

#include "base/Fields.h"

namespace Trelvane::Common
{
    enum class EScreen : int;
    enum class ESubScreen : int;

    // Where in the game a player is, as the client tells the server.
    struct GameState
    {
        EScreen Screen{};
        ESubScreen SubScreen{};
        int Last3dGameTime = 0; // not set by the client

        FIELDS(Screen, SubScreen, Last3dGameTime)
    };
}
