#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Day and night on the map.
    struct DayControl : Platform::Component
    {
        static inline Platform::Link<DayControl> I;

        FIELDS_AFTER(Component)

        void Init();
    };
}
