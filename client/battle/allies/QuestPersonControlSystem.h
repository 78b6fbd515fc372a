#pragma once

#include <vector>

#include "base/Ref.h"
#include "client/battle/brains/EMoveType.h"
#include "platform/maths/Quaternion.h"
#include "platform/objects/Link.h"

namespace Trelvane::Common
{
    enum class EMob : int;
    struct PlayerAlly;
    struct QuestPerson;
}

namespace Trelvane::Platform
{
    class Transform;
}

namespace Trelvane::Client
{
    struct GridCell;
    struct QuestPersonProfile;

    // Keeps the persons who give quests on the map, and asks the server for their quests.
    struct QuestPersonControlSystem
    {
        static QuestPersonControlSystem& I()
        {
            static QuestPersonControlSystem one;
            return one;
        }

        std::vector<Link<QuestPersonProfile>> QuestPersons;

        void SpawnQuestPersons(); // those whom the daily quests need
        void SelectQuest(EMob id);
        QuestPersonProfile* SpawnQuestPerson(EMob id); // at the landing capsule
        QuestPersonProfile* SpawnQuestPerson(const Ref<PlayerAlly>& ally, Vector3 position, Quaternion rotation,
                                             Transform* owner, EMoveType move);
        QuestPersonProfile* AddQuestPerson(const GridCell& cell); // the captain, who stays there
        void SetQuestPersons();                                   // after the quest profile has changed
        static bool IsAway(EMob id);                              // on the map of the neighbours
        void SendAway();                                          // who has set out there leaves the land
        void Remove(QuestPersonProfile& person);
        QuestPersonProfile* GetQuestPerson(const QuestPerson& npc) const;
        QuestPersonProfile* GetQuestPerson(EMob npc) const;
    };
}
