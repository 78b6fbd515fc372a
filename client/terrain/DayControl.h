/*
 * Declares the two parts of a day and the component that holds the current one, starting with day.
 */
#pragma once

#include "base/Enum.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    ENUM(EDay, int, Day, Night)

    // Day and night on the map.
    struct DayControl : Platform::Component
    {
        static inline Platform::Link<DayControl> I;

        EDay DayPart = EDay::Day;

        FIELDS_AFTER(Component)

        void Init();
    };
}
