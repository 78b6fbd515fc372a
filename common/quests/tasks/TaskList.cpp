/*
 * Builds the fixed opening chain of tasks and extends, numbers and rearranges any chain. A new
 * task takes its number and height from the last one in the chain, so tasks have to be added in
 * the order in which they are to appear. Chains hold references: a copied chain still shares its
 * Task objects, and a change made through one shows in the other.
 */
#include "common/quests/tasks/TaskList.h"

#include <algorithm>

#include "base/Records.h"
#include "common/util/StringExtensions.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    RECORDS(Task, TaskCraftQuestReciept, TaskStage)

    std::string Task::ToString() const
    {
        return StringExtensions::ToStringAll(*this);
    }

    namespace
    {
        Ref<Task> MakeTask(ETask type, int x, int y, ETaskStatus status = ETaskStatus::UnStarted,
                           const std::string& reciept = "")
        {
            auto task = MakeRef<Task>();
            task->Type = type;
            task->X = x;
            task->Y = y;
            task->Status = status;
            task->RecieptName = reciept;
            return task;
        }
    }

    const Ref<Task>& TaskList::T2CreateCharacter()
    {
        // Made at the first call and kept until the program ends, so every caller gets the same
        // object.
        static const auto task = MakeTask(ETask::T2CreateCharacter, 1080, 300, ETaskStatus::Start);
        return task;
    }

    const Ref<Task>& TaskList::T1Landing()
    {
        static const auto task = []
        {
            auto landing = MakeTask(ETask::T1Landing, 1030, 530, ETaskStatus::End);
            landing->Lvl = 1;
            return landing;
        }();
        return task;
    }

    const TaskList::Chain& TaskList::OldTasks()
    {
        constexpr auto unStarted = ETaskStatus::UnStarted;
        // The index here is the level that SetPosition looks up, so the order of these entries
        // decides where later tasks stand.
        static const Chain tasks{
            T2CreateCharacter(),
            T1Landing(),
            MakeTask(ETask::T7CaptureTerra, 450, 420),
            MakeTask(ETask::T9Harvest, 750, 600),
            MakeTask(ETask::Enchance, 950, 850),
            MakeTask(ETask::Craft, 450, 850, unStarted, "Quest0_3"),
            MakeTask(ETask::Game, 800, 1060, unStarted, "Quest2_3"),
            MakeTask(ETask::KillNpc, 441, 1180, unStarted, "Quest3_3"),
            MakeTask(ETask::Craft, 302, 1400, unStarted, "Quest3_3"),
            MakeTask(ETask::Craft, 688, 1600, unStarted, "Quest3_3"),
        };
        return tasks;
    }

    const TaskList::Chain& TaskList::LobbyTasks()
    {
        static const Chain tasks{T1Landing()};
        return tasks;
    }

    void TaskList::Numeration(Chain& tasks)
    {
        int number = 0;
        for (const auto& task : tasks)
            task->Lvl = ++number;
    }

    void TaskList::AddTask(Chain& old, const Ref<Task>& adding)
    {
        SetPosition(*adding, old);
        old.push_back(adding);
    }

    // Each task is placed after the one added just before it. `adding` must not be `old` itself,
    // since growing the vector would break the loop.
    void TaskList::AddTasks(Chain& old, const Chain& adding)
    {
        for (const auto& task : adding)
            AddTask(old, task);
    }

    Ref<Task> TaskList::AddTask(Chain& tasks, ETask adding, ETaskStatus status, EMob giver,
                                const std::string& parameters)
    {
        // Only an active task of the same kind blocks the new one; one that is no longer active
        // may be followed by another.
        if (std::ranges::any_of(tasks, [&](const auto& task) { return task->Type == adding && task->IsActive(); }))
            return nullptr;
        // The place 0, 0 is provisional: SetPosition replaces it, except in an empty chain, where
        // it stays.
        auto task = MakeTask(adding, 0, 0, status, parameters);
        task->Giver = giver;
        AddTask(tasks, task);
        return task;
    }

    void TaskList::SetPosition(Task& adding, const Chain& old)
    {
        if (old.empty())
            return;
        adding.Lvl = old.back()->Lvl + 1;
        adding.Y = old.back()->Y + DeltaY;
        // After the landing, with level 1 and Y 530, a task gets level 2, Y 690 and the X of entry
        // 2, which is 450. Levels from 10 on are placed at random.
        if (adding.Lvl >= 0 && adding.Lvl < std::ssize(OldTasks()))
        {
            adding.X = OldTasks()[static_cast<size_t>(adding.Lvl)]->X;
            return;
        }
        // The path swings from one half of the map to the other.
        const auto& reference = old.size() > 1 ? old[old.size() - 2] : old.back();
        // The side is the opposite of the one two tasks back: an X of 450 there gives 750 to 1000
        // here, and an X of 800 gives 250 to 500.
        adding.X = Util::Rand(250, 500) + (reference->X <= 599 ? 500 : 0);
    }

    void TaskList::SetTaskCompletedAndMove(Chain& tasks, int completedpos, ETaskStatus endState)
    {
        // A position outside the chain makes at() throw before anything is changed.
        const auto from = static_cast<size_t>(completedpos);
        tasks.at(from)->Status = endState;
        auto to = from;
        // Entry 0 is never displaced. If entries 0 and 1 are completed and entry 4 ends, the
        // search stops at 2; entries 2 and 4 then trade places and entry 3 stays.
        while (to > 1 && !tasks[to - 1]->IsCompleted())
            --to;
        if (to == from)
            return;
        auto &ended = *tasks[from], &waiting = *tasks[to];
        std::swap(ended.Lvl, waiting.Lvl); // numbers and places stay in the order of the list
        std::swap(ended.X, waiting.X);
        std::swap(ended.Y, waiting.Y);
        std::swap(tasks[from], tasks[to]);
    }

    void TaskList::RandomPosition(Chain& tasks, int start, int ystart)
    {
        for (auto i = static_cast<size_t>(start); i < tasks.size(); ++i)
        {
            // The step comes first, so the first task lies 160 below `ystart`: 500 gives 660, then
            // 820.
            ystart += DeltaY;
            tasks[i]->Y = ystart;
            tasks[i]->X = Util::Rand(250, 950);
        }
    }
}
