#pragma once

#include "platform/time/Routine.h"

namespace Trelvane::Client
{
    // From the loading screen into the game: the screens change, the player comes out of his capsule, and what waits
    // for him begins. It outlives the loading scene.
    struct GameReveal
    {
        static Routine Run();
    };
}
