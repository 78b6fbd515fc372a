#pragma once

namespace Trelvane::Client
{
    // Puts the persons who give quests onto the map.
    struct QuestPersonControlSystem
    {
        static QuestPersonControlSystem& I();

        void SetQuestPersons();
        void SpawnQuestPersons(); // those of the daily tasks
    };
}
