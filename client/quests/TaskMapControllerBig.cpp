#include "client/quests/TaskMapControllerBig.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(TaskMapControllerBig)

    void TaskMapControllerBig::SwichView(MapStatus, int)
    {
        NOT_BUILT;
    }

    void TaskMapControllerBig::ShowDialog(std::function<void(TaskMapQuestControllerSingle&)>)
    {
        NOT_BUILT;
    }
}
