#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Tells who cares how many new buildings and letters there are.
    struct NotificationSystem : Component
    {
        static inline Link<NotificationSystem> I;

        Event<int> OnNewBuildingAvaliable;
        Event<int> OnNewMailAvaliable;

        FIELDS_AFTER(Component)

        void OnWake() override { I = this; }
    };

    // The root of an arena; a new one replaces the old.
    struct ArenaSystem : Component
    {
        static inline Link<ArenaSystem> I;

        FIELDS_AFTER(Component)

        void OnWake() override;
    };
}
