#pragma once

#include "base/Enum.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct TaskMapQuestControllerSingle;

    ENUM(MapStatus, int, Off, SmallMap, FullMap, Achiver)

    // The map of the location with its tasks.
    struct TaskMapControllerBig : Component
    {
        std::function<void()> OnCloseMap;

        FIELDS_AFTER(Component)
        void SwichView(MapStatus status, int lvl);
        void ShowDialog(std::function<void(TaskMapQuestControllerSingle&)> onOpen);
    };
}
