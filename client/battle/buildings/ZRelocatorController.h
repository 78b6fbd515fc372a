#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Lifts a small building off the map and keeps it for the player.
    struct ZRelocatorController : Component
    {
        FIELDS_AFTER(Component)

        static void Show(); // a ghost over every building that can be taken
    };
}
