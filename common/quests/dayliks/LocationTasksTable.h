#pragma once

#include <vector>

#include "common/quests/dayliks/LocationTask.h"

namespace Trelvane::Common
{
    // For each location and each target group by level.
    const std::vector<LocationTask>& LocationTasksTable();
}
