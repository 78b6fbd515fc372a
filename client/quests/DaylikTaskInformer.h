#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The guide in the world to the task that the hero works on.
    struct DaylikTaskInformer : Platform::Component
    {
        static inline Platform::Link<DaylikTaskInformer> I;
        static inline Platform::Link<Platform::Transform> ActiveTaskTarget; // where it leads

        FIELDS_AFTER(Component)

        void ShowSimTaskInfoButton();
    };
}
