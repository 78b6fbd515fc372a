/*
 * Gives access to the one QuestPersonControlSystem, built at the first call to I, and defines its
 * two methods through NOT_BUILT.
 */
#include "client/battle/QuestPersonControlSystem.h"

#include "base/NotBuilt.h"

namespace Trelvane::Client
{
    QuestPersonControlSystem& QuestPersonControlSystem::I()
    {
        static QuestPersonControlSystem instance;
        return instance;
    }

    void QuestPersonControlSystem::SetQuestPersons()
    {
        NOT_BUILT;
    }

    void QuestPersonControlSystem::SpawnQuestPersons()
    {
        NOT_BUILT;
    }
}
