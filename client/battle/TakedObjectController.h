#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // An element or bonus on the ground, to be picked up.
    struct TakedObjectController : Platform::Component
    {
        FIELDS_AFTER(Component)
    };
}
