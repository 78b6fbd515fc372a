#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Puts the persons who give quests onto the map.
    struct QuestPersonControlSystem : Platform::Component
    {
        static inline Platform::Link<QuestPersonControlSystem> I;

        FIELDS_AFTER(Component)

        void SetQuestPersons();
        void SpawnQuestPersons(); // those of the daily tasks
    };
}
