#include "client/quests/TaskMapControllerSmall.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(TaskMapControllerSmall)

    void TaskMapControllerSmall::ScrollDown(float speed, int level, float delay)
    {
        NOT_BUILT;
    }
}
