#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Finds the enemies around the player's avatar; begins and ends his battles.
    struct DetectorPlayer : Platform::Component
    {
        FIELDS_AFTER(Component)
    };
}
