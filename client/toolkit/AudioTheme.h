#pragma once

namespace Trelvane::Client
{
    // The music of the places in the game.
    struct AudioTheme
    {
        static void Lobby();
        static void Shop(); // in windows
        static void Game(); // on the map, by day or by night
    };
}
