#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    struct Daylik;
}

namespace Trelvane::Client
{
    // The guide in the world to the task that the hero works on.
    struct DaylikTaskInformer : Platform::Component
    {
        static inline Platform::Link<DaylikTaskInformer> I;
        static inline Platform::Link<Platform::Transform> ActiveTaskTarget; // where it leads

        Link<Object> TaskButtonRoot, PathButtonRoot;
        Ref<Daylik> ActiveDaylik;

        FIELDS_AFTER(Component, TaskButtonRoot, PathButtonRoot)

        static bool IsWar();    // the task is a fight
        bool IsCanGoto() const; // the autopilot may walk to it
        void ShowSimTaskInfoButton();
        void ShowTaskInfo();
        void ShowTaskInfo(const Ref<Daylik>& daylik);
    };
}
