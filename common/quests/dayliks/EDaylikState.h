#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // The state of daily quests and of goals.
    ENUM(EDaylikState, int, Started, Completed, Timeoted, Taked)

    // Main, Mission and Task are story quests; Any is a kind whose duration is not fixed.
    ENUM(EDuration, int, None, Main, Mission, Task, Short, Long, Any)

    ENUM(EDaylikAction, int, None, Add, Take, ChangeTask, Complete, Timeout, AddDifficult)

    ENUM(EDaylikType, int, None, War, Eco)
}
