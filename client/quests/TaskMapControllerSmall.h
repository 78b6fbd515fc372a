#pragma once

#include "client/quests/map/TaskMapController.h"

namespace Trelvane::Client
{
    // The map in the hero screen of the lobby. The one that woke last stands for all of its kind.
    struct TaskMapControllerSmall : TaskMapController
    {
        static inline Link<TaskMapControllerSmall> I;

        FIELDS_AFTER(TaskMapController)

        void OnWake() override;
    };
}
