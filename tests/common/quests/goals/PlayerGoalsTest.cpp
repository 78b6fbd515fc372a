/*
 * Checks how goal ladders are measured and how a player's goals are kept. The first test reads
 * hand-made GoalType ladders directly. The others work on PlayerGoals, where Complete feeds deeds
 * into a goal, Change overwrites or adds one, and Add and TryAdd fill the list. The steps inside a
 * test build on one another, so their order matters.
 */
#include "common/quests/goals/PlayerGoals.h"

#include <gtest/gtest.h>

#include "common/player/Player.h"
#include "common/quests/goals/GoalType.h"

namespace Trelvane::Common
{
    TEST(GoalTypeTest, ALadderTellsLevelFlagsNextAndProgress)
    {
        const GoalType ones{ETask::GoalCapsule, {1, 2, 3, 4, 5, 6}};
        const GoalType hundreds{ETask::GoalKill, {100, 200, 300, 400, 500, 600}};
        // Progress gives a sixth to each step and interpolates within it: 150 on the hundreds is
        // 1.5 steps, and 1.5 / 6 = 0.25. Past the last threshold, progress stops at 1 and Next
        // stays at that threshold.
        struct
        {
            const GoalType& Type;
            int Count, Level, Flags, Next;
            float Progress;
        } cases[] = {
            {ones, 0, 0, 0, 1, 0},
            {ones, 3, 3, 2, 4, 0.5f},
            {ones, 9, 6, 3, 6, 1},
            {hundreds, 50, 0, 0, 100, 0.5f / 6},
            {hundreds, 100, 1, 1, 200, 1 / 6.0f},
            {hundreds, 150, 1, 1, 200, 0.25f},
        };
        for (const auto& c : cases)
        {
            EXPECT_EQ(c.Type.GetLevel(c.Count), c.Level);
            EXPECT_EQ(c.Type.GetFlags(c.Count), c.Flags);
            EXPECT_EQ(c.Type.GetNextCount(c.Count), c.Next);
            EXPECT_FLOAT_EQ(c.Type.GetProgress(c.Count), c.Progress);
        }
    }

    TEST(PlayerGoalsTest, ADeedCountsOnceAndTheLastThresholdCompletes)
    {
        PlayerGoals goals;
        goals.Goals = {MakeRef<Goal>(Goal{.Id = ETask::GoalKill})};
        EXPECT_EQ(goals.Complete(ETask::GoalCraft, 1), nullptr);
        EXPECT_EQ(goals.Complete(ETask::GoalKill, 50), nullptr);
        EXPECT_EQ(goals.Complete(ETask::GoalKill, 200), goals.Goals[0]); // two levels at once
        EXPECT_EQ(goals.Completed, 1);
        // Deeds add up: 50 + 200 + 650 = 900. The goal's own progress is not capped at 1, so 900
        // against a last threshold of 600 gives 1.5.
        goals.Complete(ETask::GoalKill, 650);
        EXPECT_EQ(goals.Goals[0]->State, EDaylikState::Completed);
        EXPECT_FLOAT_EQ(goals.Goals[0]->GetProgress(), 1.5f);

        goals.Change({.Id = ETask::GoalKill, .Count = 900, .State = EDaylikState::Taked});
        // Further deeds must not turn a taken goal back into a completed one.
        goals.Complete(ETask::GoalKill, 100);
        EXPECT_EQ(goals.Goals[0]->State, EDaylikState::Taked);
        goals.Change({.Id = ETask::GoalBoss, .Count = 2}); // one that only the server knew
        EXPECT_EQ(goals.Goals.size(), 2u);
        EXPECT_EQ(goals.Completed, 2 + 2);
    }

    TEST(PlayerGoalsTest, RanksAllowMoreGoalsUntilAllKindsAreHeld)
    {
        PlayerGoals goals;
        Player player;
        Character hero;
        goals.Add(4);
        EXPECT_FALSE(goals.TryAdd(player, hero));
        player.Rating.Goals.Set(5);
        hero.Rating.Flags.Set(10);
        EXPECT_TRUE(goals.TryAdd(player, hero));
        EXPECT_EQ(goals.Goals.size(), 10u);
        goals.Add(100);
        // The set drops duplicates, so 17 kinds among 17 goals shows that no kind was handed out
        // twice, even when 100 were asked for.
        std::set<ETask> kinds;
        for (const auto& goal : goals.Goals)
            kinds.insert(goal->Id);
        EXPECT_EQ(kinds.size(), 17u);
        EXPECT_EQ(goals.Goals.size(), 17u);
    }
}
