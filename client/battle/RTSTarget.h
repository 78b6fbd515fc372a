#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Turns the player's taps on the map into targets.
    struct RTSTarget : Platform::Component
    {
        static inline bool IsControlBlocked = false;

        FIELDS_AFTER(Component)
    };
}
