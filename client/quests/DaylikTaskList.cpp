#include "client/quests/DaylikTaskList.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(DaylikTaskList)

    void DaylikTaskList::ShowTaskInfo(const Ref<Daylik>&, bool)
    {
        NOT_BUILT;
    }
}
