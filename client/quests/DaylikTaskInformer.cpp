#include "client/quests/DaylikTaskInformer.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(DaylikTaskInformer)

    void DaylikTaskInformer::ShowSimTaskInfoButton()
    {
        NOT_BUILT;
    }
}
