#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // What a won battle skill leaves on the ground, to be picked up.
    struct BattleCoinController : Platform::Component
    {
        FIELDS_AFTER(Component)
    };
}
