#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The small task map.
    struct TaskMapControllerSmall : Platform::Component
    {
        static inline Platform::Link<TaskMapControllerSmall> I;

        FIELDS_AFTER(Component)

        void ScrollDown(float speed, int level, float delay);
    };
}
