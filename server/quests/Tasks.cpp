// The chain of a hero's tasks: first the missions of the story, then the quests of the craft.

#include "common/player/Player.h"
#include "common/player/craft/QuestLine.h"
#include "common/player/heroes/Character.h"
#include "common/player/progress/TutorialOptoinsExt.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/persons/QuestProfile.h"
#include "common/quests/tasks/TaskList.h"
#include "common/terra/holding/TerraPlayer.h"
#include "server/quests/Quests.h"
#include "server/requests/Answers.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        // Their numbers follow the story.
        bool IsMission(ETask id)
        {
            // The test is a range over the numbers of the enum, with T3HealBox in it and TEnd left
            // out. A mission whose number lies outside would be handled as a task of another kind.
            return id >= ETask::T3HealBox && id < ETask::TEnd;
        }

        // Passes over a hero without a quest profile. A task that meets the test is handed on by
        // its type alone, and EndTask then looks for the first active task of that type.
        template <class Test>
        void EndAll(Request& request, ETaskStatus how, Test test)
        {
            if (const auto& profile = request.ReadHero().QuestProfile)
                for (const auto& task : profile->GetActiveTasks())
                    if (test(*task))
                        Quests::EndTask(request, task->Type, how);
        }
    }

    void Quests::StartTask(Request& request, ETask id, EMob giver, ETaskStatus status, const std::string& recipe)
    {
        const auto& known = request.ReadHero().QuestProfile;
        if (!known || (IsMission(id) && known->GetTask(id))) // a chapter that is played again adds none
            return;
        // Only missions with a smaller number are ended, and before the new one is added. A later
        // mission that is active stays so.
        if (IsMission(id)) // he may have left the chapter before this one early
            EndAll(request, ETaskStatus::End,
                   [id](const auto& task) { return IsMission(task.Type) && task.Type < id; });
        // AddTask may give nothing back, and then the client is told nothing.
        if (const auto task = request.Hero().QuestProfile->AddTask(id, status, giver, recipe))
            request.Send(EventCode::Task, task);
    }

    bool Quests::EndTask(Request& request, ETask id, ETaskStatus how)
    {
        const auto& known = request.ReadHero().QuestProfile;
        const auto is = [id](const auto& task) { return task->Type == id && task->IsActive(); };
        // The search runs on the read-only profile first. The writable hero is asked for only when
        // there is a task to end.
        if (!known || std::ranges::none_of(known->TasksList, is))
            return false;
        auto& tasks = request.Hero().QuestProfile->TasksList;
        const auto place = std::ranges::find_if(tasks, is);
        // Held apart from the list, because the next call moves tasks about and the same place may
        // then hold another one. That place is read again below, so the call may reorder the list
        // but has to leave its iterators valid.
        const auto ended = *place;
        TaskList::SetTaskCompletedAndMove(tasks, static_cast<int>(place - tasks.begin()), how);
        request.Send(EventCode::Task, ended);
        if (*place != ended) // one that still waits has taken its place
            request.Send(EventCode::Task, *place);
        return true;
    }

    void Quests::EndTasks(Request& request, ETaskStatus how)
    {
        EndAll(request, how, [](const auto&) { return true; });
    }

    void Quests::UpdateTasks(Request& request)
    {
        const auto* hero = request.Me().CurrentHero();
        if (!hero || !hero->QuestProfile || !request.Me().Map->Exists() || // a new hero may begin with the story
            TutorialOptoinsExt::IsTutorial(request.ReadPlayer().Tutorial.TutorialStep))
            return;
        EndAll(request, ETaskStatus::End, [](const auto& task) { return IsMission(task.Type); });

        const auto due = QuestLine::GetDueChain(request.ReadPlayer());
        // A craft task for the recipe that is due stays active; one for any other recipe ends
        // before the due one is started.
        EndAll(request, ETaskStatus::End,
               [&](const auto& task) { return task.Type == ETask::Craft && task.RecieptName != due; });
        if (!due.empty())
            StartTask(request, ETask::Craft, EMob::No, ETaskStatus::Start, due);
    }
}
