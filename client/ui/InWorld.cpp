/*
 * Waits in steps of at most a second and counts a step only if the game is shown at its end: 2.5
 * seconds are taken as 1, 1 and 0.5.
 */
#include "client/ui/InWorld.h"

#include <algorithm>

#include "client/ui/UIController.h"

namespace Trelvane::Client
{
    Routine InWorld(float seconds)
    {
        while (seconds > 0)
        {
            const float step = std::min(seconds, 1.0f);
            co_await Seconds{step};
            if (UIController::IsInGame())
                seconds -= step;
        }
    }
}
