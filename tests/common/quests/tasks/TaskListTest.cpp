/*
 * Checks the chain of tasks: how AddTask places a new one, how a finished one changes its place,
 * and which result a task or dialog effect shows. Position and number belong to a place in the
 * chain and not to the task standing there.
 */
#include "common/quests/tasks/TaskList.h"

#include <gtest/gtest.h>

#include "common/quests/tasks/TaskExt.h"

namespace Trelvane::Common
{
    TEST(TaskListTest, ANewTaskStandsAboveTheLastOneAndSwingsAcross)
    {
        TaskList::Chain chain;
        const auto add = [&] { return TaskList::AddTask(chain, ETask::Craft, ETaskStatus::End, EMob::No, ""); };
        // A copy, so that the chain works on a task of its own.
        chain.push_back(MakeRef<Task>(*TaskList::T1Landing()));
        const auto second = add();
        EXPECT_EQ(second->Lvl, 2);
        EXPECT_EQ(second->Y, 690);
        EXPECT_EQ(second->X, 450);
        while (chain.size() < 20)
        {
            // Taken before the new task is added, this is the one two places before it. If it
            // stands at 599 or less, the new one must be at 750 or more, and the other way round.
            const auto& reference = *chain[chain.size() - 2];
            const auto task = add();
            if (task->Lvl >= 10)
                EXPECT_EQ(task->X >= 750, reference.X <= 599) << task->Lvl;
        }
        // One unfinished task anywhere in the chain is enough to stop a new one from being added.
        chain[5]->Status = ETaskStatus::Start;
        EXPECT_EQ(add(), nullptr);
    }

    TEST(TaskListTest, AnEndedTaskMovesUpBehindTheCompletedOnes)
    {
        TaskList::Chain chain;
        for (const auto status :
             {ETaskStatus::End, ETaskStatus::End, ETaskStatus::Start, ETaskStatus::Start, ETaskStatus::Start})
        {
            chain.push_back(MakeRef<Task>());
            chain.back()->Status = status;
            chain.back()->X = static_cast<int>(chain.size()) * 10;
        }
        TaskList::Numeration(chain);
        const auto ended = chain[4], waiting = chain[2];
        // The ended task changes places with the first unfinished one, from index 4 to 2, while
        // the one at 3 stays. Lvl and X are given anew by place, so they still rise evenly.
        TaskList::SetTaskCompletedAndMove(chain, 4, ETaskStatus::End2);
        EXPECT_EQ(chain[2], ended);
        EXPECT_EQ(chain[4], waiting);
        for (size_t i = 0; i < chain.size(); ++i)
        {
            EXPECT_EQ(chain[i]->Lvl, static_cast<int>(i) + 1);
            EXPECT_EQ(chain[i]->X, (static_cast<int>(i) + 1) * 10);
        }
        TaskList::SetTaskCompletedAndMove(chain, 3, ETaskStatus::Failed);
        EXPECT_TRUE(chain[3]->IsCompleted());
    }

    TEST(TaskListTest, ATaskShowsWhatItCounts)
    {
        EXPECT_EQ(TaskExt::ToResult(ETask::T11Radar), EResult::Building);
        EXPECT_EQ(TaskExt::ToResult(ETask::T14Refugees), EResult::PersonQuest);
        EXPECT_EQ(TaskExt::ToResult(ETask::GoalKill), EResult::None);
        EXPECT_EQ(TaskExt::ToResult(EDialogEffect::OpenDoor), EResult::OpenBox);
    }
}
