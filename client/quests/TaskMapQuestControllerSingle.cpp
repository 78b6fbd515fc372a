#include "client/quests/TaskMapQuestControllerSingle.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(TaskMapQuestControllerSingle)

    void TaskMapQuestControllerSingle::ShowDialog(const Common::DialogCommand&)
    {
        NOT_BUILT;
    }

    void TaskMapQuestControllerSingle::ShowDialog(const Ref<Daylik>&)
    {
        NOT_BUILT;
    }

    void TaskMapQuestControllerSingle::ShowDialog(const Ref<Dialog>&)
    {
        NOT_BUILT;
    }

    void TaskMapQuestControllerSingle::ShowCodexStart(ECodex)
    {
        NOT_BUILT;
    }

    void TaskMapQuestControllerSingle::ShowOpros()
    {
        NOT_BUILT;
    }
}
