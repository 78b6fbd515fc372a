#include "client/battle/allies/QuestPersonControlSystem.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    void QuestPersonControlSystem::SpawnQuestPersons()
    {
        NOT_BUILT;
    }

    void QuestPersonControlSystem::SelectQuest(EMob)
    {
        NOT_BUILT;
    }

    QuestPersonProfile* QuestPersonControlSystem::SpawnQuestPerson(EMob)
    {
        NOT_BUILT_VALUE;
    }

    QuestPersonProfile* QuestPersonControlSystem::SpawnQuestPerson(const Ref<PlayerAlly>&, Vector3, Quaternion,
                                                                   Transform*, EMoveType)
    {
        NOT_BUILT_VALUE;
    }

    QuestPersonProfile* QuestPersonControlSystem::AddQuestPerson(const GridCell&)
    {
        NOT_BUILT_VALUE;
    }

    void QuestPersonControlSystem::SetQuestPersons()
    {
        NOT_BUILT;
    }

    void QuestPersonControlSystem::Remove(QuestPersonProfile&)
    {
        NOT_BUILT;
    }

    QuestPersonProfile* QuestPersonControlSystem::GetQuestPerson(const QuestPerson&) const
    {
        NOT_BUILT_VALUE;
    }

    QuestPersonProfile* QuestPersonControlSystem::GetQuestPerson(EMob) const
    {
        NOT_BUILT_VALUE;
    }
}
