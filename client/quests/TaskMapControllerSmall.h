#pragma once

#include <vector>

#include "base/Ref.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    struct Task;
}

namespace Trelvane::Client
{
    // The small task map.
    struct TaskMapControllerSmall : Platform::Component
    {
        static inline Platform::Link<TaskMapControllerSmall> I;

        FIELDS_AFTER(Component)

        void OnGetTaskList(const std::vector<Ref<Common::Task>>& tasks);
        void ScrollDown(float speed, int level, float delay);
    };
}
