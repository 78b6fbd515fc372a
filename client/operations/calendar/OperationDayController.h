#pragma once

#include "base/DateTime.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // A day of the calendar of operations.
    struct OperationDayController : Component
    {
        Required<Text> DateText, DayText;

        FIELDS_AFTER(Component, DateText, DayText)

        void Show(int pos, DateTime date, float width);
    };
}
