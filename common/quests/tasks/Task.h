#pragma once

#include <string>

#include "base/Fields.h"
#include "common/quests/tasks/ETask.h"
#include "common/terra/EMob.h"

namespace Trelvane::Common
{
    // One step of a hero's story.
    struct Task
    {
        ETask Type = ETask::None;
        EMob Giver = EMob::No;
        int Lvl = 0; // its number in the chain, from 1: its identity there
        int X = 0;   // of its icon on the task map
        int Y = 0;   // the same; the chain climbs
        ETaskStatus Status = ETaskStatus::UnStarted;
        std::string RecieptName; // what it is about, such as a quest recipe

        FIELDS(Type, Giver, Lvl, X, Y, Status, RecieptName)

        virtual ~Task() = default;

        bool IsCompleted() const { return Status > ETaskStatus::Return; }
        bool IsActive() const { return Status == ETaskStatus::Start || Status == ETaskStatus::Return; }
        bool IsEqual(const Task& task) const { return Lvl == task.Lvl; }
        std::string ToString() const;
    };

    struct TaskCraftQuestReciept : Task
    {
        FIELDS_AFTER(Task)
    };

    struct TaskStage
    {
        FIELDS()
    };
}
