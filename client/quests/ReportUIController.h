#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    struct DayReport;
}

namespace Trelvane::Client
{
    // What a day has brought.
    struct ReportUIController : Component
    {
        FIELDS_AFTER(Component)
        void Show(const DayReport& report);
    };
}
