#include "client/quests/DaylikTaskInformer.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(DaylikTaskInformer)

    bool DaylikTaskInformer::IsWar()
    {
        NOT_BUILT_VALUE;
    }

    void DaylikTaskInformer::ShowSimTaskInfoButton()
    {
        NOT_BUILT;
    }

    void DaylikTaskInformer::ShowTaskInfo()
    {
        NOT_BUILT;
    }

    void DaylikTaskInformer::ShowTaskInfo(const Ref<Daylik>&)
    {
        NOT_BUILT;
    }

    bool DaylikTaskInformer::IsCanGoto() const
    {
        NOT_BUILT_VALUE;
    }
}
