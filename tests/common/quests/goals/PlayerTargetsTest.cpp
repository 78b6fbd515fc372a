/*
 * Checks the targets of one player and the race for them on a shared map. PlayerTargets keeps a
 * clamped progress for each group, collects small deeds into counted ones and remembers which
 * location bonuses were paid. LocationTasksData supplies the tasks of the locations.
 * AchiverTargets holds seven steps for each group, and whoever passes a step first takes its
 * bonus, be it a player or a boss.
 */
#include "common/quests/goals/PlayerTargets.h"

#include <gtest/gtest.h>

#include "common/player/Player.h"
#include "common/quests/dayliks/LocationTask.h"
#include "common/quests/goals/AchiverTargets.h"
#include "common/quests/goals/MainTargetExt.h"
#include "common/terra/Location.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/holding/PlayerLocations.h"
#include "common/terra/holding/TerraPlayer.h"

namespace Trelvane::Common
{
    using Group = EMainTargetGroup;

    TEST(PlayerTargetsTest, ProgressStaysBetweenItsEnds)
    {
        PlayerTargets targets{.TargetMain = 80, .TargetSave = 5};
        // 80 + 30 is cut to 100, and below 5 - 10 is raised to 0. The group None stores nothing
        // and answers 0.
        EXPECT_EQ(targets.AddProgress(Group::Main, 30), 100);
        EXPECT_EQ(targets.AddProgress(Group::Save, -10), 0);
        EXPECT_EQ(targets.AddProgress(Group::None, 5), 0);
    }

    TEST(PlayerTargetsTest, SeveralDeedsMakeOneCountedDeed)
    {
        PlayerTargets targets;
        // Four builds make one deed and the remainder is kept: 9 gives 2 deeds with 1 left, 2 more
        // make 3 and no deed, and 1 more completes the next four.
        EXPECT_EQ(targets.AddSubprogress(EMainTarget::TAdd4Builds, 9), 2);
        EXPECT_EQ(targets.GetSubprogress(EMainTarget::TAdd4Builds), 1);
        EXPECT_EQ(targets.AddSubprogress(EMainTarget::TAdd4Builds, 2), 0);
        EXPECT_EQ(targets.AddSubprogress(EMainTarget::TAdd4Builds, 1), 1);
        EXPECT_EQ(targets.AddSubprogress(EMainTarget::TCaptureTerra, 1), 1);
        // A target that needs a single deed is counted at once and leaves no entry in Progress.
        EXPECT_EQ(targets.Progress.size(), 1u);
        EXPECT_THROW(MainTargetExt::GetGroup(EMainTarget::TCitizensNeeds), std::out_of_range);
    }

    TEST(PlayerTargetsTest, EachGroupHasThreePlaces)
    {
        using enum EMainTarget;
        PlayerTargets targets;
        targets.SetNewTerra();
        targets.Targets.insert(targets.Targets.end(), {MainNabeg, MainReverse, MainCaptureTerraSilver});
        // The nine places are three for each group in a fixed order, padded with None. The fourth
        // main target, MainCaptureTerraSilver, finds no place and is left out.
        EXPECT_EQ(targets.Get9Targets(), (std::vector{TCaptureTerra, MainNabeg, MainReverse, TAdd4Builds, None, None,
                                                      TAdd2Loyalists, None, None}));
    }

    TEST(PlayerTargetsTest, TheBonusesOfALocationArePaidOnce)
    {
        Player player;
        player.Location = ELocation::L5Kovcheg1;
        TerraPlayer tp;
        auto& targets = *tp.Targets;
        targets.LocationTask = ETask::L5Kovcheg1_1;
        const auto& location = player.GetLocation();
        // Sets the progress to a percentage of the location's target. Taking off 100 relies on the
        // clamp at 0 to clear the old value, and adding 99 before the division rounds up: 70
        // percent of 5 is (350 + 99) / 100 = 4.
        const auto reach = [&](int percent)
        {
            targets.AddProgress(location.GetTargetGroup(), -100);
            targets.AddProgress(location.GetTargetGroup(), (targets.GetTargetCount(location) * percent + 99) / 100);
        };
        reach(70);
        EXPECT_EQ(targets.GetTargetBonusesOpenCount(player), 2);
        EXPECT_EQ(targets.TakeBonuses(player, tp).size(), 2u);
        // Falling back and climbing again must not pay twice, so what was paid is remembered apart
        // from the current progress.
        reach(30);
        EXPECT_TRUE(targets.TakeBonuses(player, tp).empty());
        reach(70);
        EXPECT_TRUE(targets.TakeBonuses(player, tp).empty());
        reach(100);
        EXPECT_EQ(targets.TakeBonuses(player, tp).size(), 1u);
        EXPECT_TRUE(targets.IsTargetCompleted(location));
    }

    TEST(PlayerTargetsTest, ALocationTaskIsDoneWithItsNumberOrALaterOne)
    {
        const SubLocation done{.LastTask = ETask::L5Kovcheg2_2};
        // The result of GetLocationTask is used unchecked, so this helper is just for ids of
        // location tasks; another id, such as GoalKill, yields null.
        const auto isDone = [&](ETask id) { return LocationTasksData::GetLocationTask(id)->IsTaskCompleted(&done); };
        EXPECT_TRUE(isDone(ETask::L5Kovcheg2_1) && isDone(ETask::L5Kovcheg2_2));
        EXPECT_FALSE(isDone(ETask::L5Kovcheg2_3));
        EXPECT_FALSE(LocationTask().IsTaskCompleted(nullptr));
        EXPECT_EQ(LocationTasksData::GetLocationTask(ETask::GoalKill), nullptr);
        EXPECT_EQ(LocationTasksData::AllTasks().size(), 39u);
        for (const auto& [group, tasks] : LocationTasksData::TargetTasks())
            EXPECT_TRUE(std::ranges::is_sorted(tasks, {}, [](const auto& task) { return task->Level; }));
    }

    TEST(AchiverTargetsTest, EachOfTheFirstSixPlacesHasAPersonInOneGroup)
    {
        auto race = AchiverTargets::Generate();
        // The three comparisons add up as 0 or 1, so a sum of 1 means that exactly one group
        // offers a person at this step.
        for (size_t i = 0; i < 6; ++i)
            EXPECT_EQ((race.TargetsMain[i].Bonus == EAchiverBonus::PersonQuest) +
                          (race.TargetsSave[i].Bonus == EAchiverBonus::PersonQuest) +
                          (race.TargetsExplore[i].Bonus == EAchiverBonus::PersonQuest),
                      1);
        EXPECT_EQ(race.TargetsSave[6].Bonus, EAchiverBonus::FinishSave);
        // A step is 14 points wide: 13 has reached none, 14 reaches the first, and 100 the
        // seventh, at index 6.
        EXPECT_EQ(race.GetTarget(Group::Main, 13), nullptr);
        EXPECT_EQ(race.GetTarget(Group::Main, 14), &race.TargetsMain[0]);
        EXPECT_EQ(race.GetTarget(Group::Main, 100), &race.TargetsMain[6]);
        EXPECT_THROW(race.GetTarget(Group::None, 50), std::out_of_range);
    }

    TEST(AchiverTargetsTest, TheFirstToPassAStepWinsIt)
    {
        auto race = AchiverTargets::Generate();
        TerraPlayer first, second;
        first.NewId();
        second.Targets->TargetSave = 10;
        first.Targets->TargetSave = 10;
        // Must be read before the race moves on, because winning the step replaces its bonus with
        // Save.
        const auto bonus = race.TargetsSave[0].Bonus;
        // 10 + 3 = 13 stays below the first step at 14, and 2 more make 15 and pass it. The second
        // player also gets to 15, but finds the step taken.
        EXPECT_EQ(race.AddProgress(first, Group::Save, 3), EAchiverBonus::None);
        EXPECT_EQ(race.AddProgress(first, Group::Save, 2), bonus);
        EXPECT_EQ(race.TargetsSave[0].Bonus, EAchiverBonus::Save);
        EXPECT_EQ(race.TargetsSave[0].PlayerId, first._id);
        EXPECT_EQ(race.AddProgress(second, Group::Save, 5), EAchiverBonus::Second);

        TerraBoss boss;
        boss.Id = EMob::BossPirat;
        boss.Target = Group::Main;
        boss.TargetMain = 90;
        // 90 + 10 = 100 reaches the last step. Unlike the step won above, it keeps its finish
        // bonus, and the boss is recorded in Taker.
        EXPECT_EQ(race.AddProgress(boss, Group::Main, 10), EAchiverBonus::FinishMain);
        EXPECT_EQ(race.TargetsMain[6].Bonus, EAchiverBonus::FinishMain);
        EXPECT_EQ(race.TargetsMain[6].Taker, EMob::BossPirat);
    }
}
