#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The picture of a location in the middle of the social map.
    struct CenterMapImage : Platform::Component
    {
        FIELDS_AFTER(Component)
    };
}
