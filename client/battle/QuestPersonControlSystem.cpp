#include "client/battle/QuestPersonControlSystem.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(QuestPersonControlSystem)

    void QuestPersonControlSystem::SetQuestPersons()
    {
        NOT_BUILT;
    }

    void QuestPersonControlSystem::SpawnQuestPersons()
    {
        NOT_BUILT;
    }
}
