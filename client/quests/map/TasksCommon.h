#pragma once

#include <string>

namespace Trelvane::Client
{
    // The tasks that the present hero has seen, as this device remembers them.
    struct TasksCommon
    {
        static void SaveTasksSeenHystory(const std::string& lvl);
        static bool CheckTaskSeenHystory(const std::string& lvl);
    };
}
