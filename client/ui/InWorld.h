#pragma once

#include "platform/time/Routine.h"

namespace Trelvane::Client
{
    // For what runs on the hub and yet belongs to the 3D world: waits for so many seconds in which that is shown.
    // Behind another screen everybody stands still, and so do the clocks.
    Routine InWorld(float seconds);
}
