#pragma once

#include <string>
#include <vector>

#include "base/Ref.h"
#include "common/quests/tasks/Task.h"

namespace Trelvane::Common
{
    // How tasks are strung into a chain and laid out on the task map.
    class TaskList
    {
    public:
        using Chain = std::vector<Ref<Task>>;

        static constexpr int DeltaY = 160;

        static const Ref<Task>& T2CreateCharacter();
        static const Ref<Task>& T1Landing();
        static const Chain& OldTasks();   // the first ten places
        static const Chain& LobbyTasks(); // the landing alone

        static void Numeration(Chain& tasks);
        static void AddTask(Chain& old, const Ref<Task>& adding);
        static void AddTasks(Chain& old, const Chain& adding);

        // None, and nothing added, while a task of that kind is active.
        static Ref<Task> AddTask(Chain& tasks, ETask adding, ETaskStatus status, EMob giver,
                                 const std::string& parameters);

        static void SetPosition(Task& adding, const Chain& old);

        // Ends a task and moves it up behind the completed ones.
        static void SetTaskCompletedAndMove(Chain& tasks, int completedpos, ETaskStatus endState);

        static void RandomPosition(Chain& tasks, int start, int ystart);
    };
}
