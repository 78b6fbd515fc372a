/*
 * Registers the small map's record and gives its task-list and scrolling entry points bodies that
 * are marked NOT_BUILT.
 */
#include "client/quests/TaskMapControllerSmall.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(TaskMapControllerSmall)

    void TaskMapControllerSmall::OnGetTaskList(const std::vector<Ref<Common::Task>>&)
    {
        NOT_BUILT;
    }
    void TaskMapControllerSmall::ScrollDown(float, int, float)
    {
        NOT_BUILT;
    }
}
