#pragma once

#include "base/Flags.h"
#include "common/player/progress/ETutorialStep.h"

namespace Trelvane::Client
{
    // The groups of displays around the land. `Menu` tells only that there is room for its column: whether that is open
    // is up to the player (`UIPlayController::ShowShops`).
    ENUM(EDisplay, int, None, Top, Resources, Guide = 4, Bottom = 8, Menu = 16, Conquest = 32, Left = 64, Right = 128,
         StopAutoRun = 256, Borders = 512, Closer = 1024)
    FLAGS(EDisplay)

    // What goes on over the land. It alone decides which groups are there.
    struct Situation
    {
        bool IsBattle = false;
        bool IsAside = false;   // a window, or a page that is tapped in the world itself, has sent the displays away
        bool HasCloser = false; // what has done so does not close itself
        bool HasWindow = false; // some leave the displays where they are
        bool HasChat = false;
        bool IsPlacing = false; // a building
        bool IsAutoRun = false;
        bool IsWide = true;
        EDisplay Lent = EDisplay::None; // what a hint points to is there on autopilot, too
        ETutorialStep Step = ETutorialStep::Finish;

        EDisplay Shown() const;
    };
}
