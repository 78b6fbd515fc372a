/*
 * Exercises a player's quest book: server actions, completion, timeout, shared progress, the
 * guide, stages and quest persons. The fixture builds a new player, empties the book inside it and
 * counts logged errors; the tests mostly put quests in through Open and then call the book
 * directly. Completions and errors add up within a test, so the order of the steps is part of what
 * is expected.
 */
#include "common/quests/dayliks/PlayerDayliks.h"

#include <gtest/gtest.h>

#include "common/player/Player.h"
#include "common/player/PlayerParams.h"
#include "common/player/Times.h"
#include "common/player/rewards/Lootbox.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/DaylikAction.h"
#include "common/quests/persons/QuestPerson.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/CLog.h"

namespace Trelvane::Common
{
    namespace
    {
        // Quests is a reference into the TerraPlayer held by Pp, so Pp has to stay declared first:
        // members are initialised in declaration order.
        struct PlayerDayliksTest : testing::Test
        {
            PlayerParams Pp{MakeRef<Player>(), MakeRef<TerraPlayer>()};
            PlayerDayliks& Quests = *Pp.TerraPlayer->Dayliks;
            int Errors = 0;

            PlayerDayliksTest()
            {
                // The reset works in place, so the reference stays valid, and it comes before
                // GenerateFractions so that it cannot wipe the new fractions, which start at a
                // trust of 10. Subscribing last keeps errors of the setup out of the count.
                Quests = {};
                Quests.GenerateFractions();
                CLog::OnError.Add([this](const std::string&, EColor) { ++Errors; });
            }
            // The handler captures this fixture while CLog::OnError outlives it, so a subscriber
            // left behind would write to a destroyed Errors in a later test.
            ~PlayerDayliksTest() override { CLog::DropSubscribers(); }

            Ref<Daylik> Open(ETask id, EDuration duration, int type = 0, int count = 1, int current = 0)
            {
                auto d = MakeRef<Daylik>(id, duration);
                d->Tasks = {{.Type = type, .Count = count, .Current = current}};
                Quests.Add(d);
                return d;
            }
        };
    }

    // Errors is a running total, and every step starts from the list the previous one left. A
    // timeout of an unknown quest is silent, completing one is an error that changes nothing, and
    // taking one logs an error but still adds it, giving 2 quests and 3 errors.
    TEST_F(PlayerDayliksTest, AnActionOfTheServerFitsOrIsMended)
    {
        const auto known = Open(ETask::Hunting, EDuration::Long);
        const auto stranger = MakeRef<Daylik>(ETask::Sale, EDuration::Short);
        // Both are copies, distinct objects from known, so the book has to match them by content
        // and not by address. The count does not grow, and the last copy ends up at index 0.
        const auto changed = MakeRef<Daylik>(*known);
        const auto repeated = MakeRef<Daylik>(*known);
        struct
        {
            DaylikAction Action;
            size_t Count;
            int Errors;
        } steps[] = {
            {{stranger, EDaylikAction::Timeout}, 1, 0},     {{stranger, EDaylikAction::Complete}, 1, 1},
            {{nullptr, EDaylikAction::Add}, 1, 2},          {{stranger, EDaylikAction::Take}, 2, 3},
            {{changed, EDaylikAction::AddDifficult}, 2, 3}, {{stranger, EDaylikAction::Complete}, 1, 3},
            {{repeated, EDaylikAction::Add}, 1, 3},
        };
        for (const auto& step : steps)
        {
            Quests.Change(step.Action);
            EXPECT_EQ(Quests.Dayliks.size(), step.Count) << step.Action.ToString();
            EXPECT_EQ(Errors, step.Errors) << step.Action.ToString();
        }
        EXPECT_EQ(Quests.Dayliks[0], repeated);
        EXPECT_EQ(Quests.SpeedUps, 1);
    }

    TEST_F(PlayerDayliksTest, CompletionsAreCountedAndRemembered)
    {
        for (int i = 0; i < 21; ++i)
        {
            Open(ETask::Hunting, EDuration::Short)->Giver = EMob::FractionLegat;
            Quests.Complete(Quests.Dayliks.front());
        }
        Open(ETask::T4Mobs, EDuration::Mission);
        Quests.Complete(Quests.Dayliks.front());
        EXPECT_TRUE(Quests.Dayliks.empty());
        // The mission goes to CompletedQuests and not to Completed. Trust rises by 1 for each of
        // the 21 quests of the fraction, from 10 to 31.
        EXPECT_EQ(Quests.Completed, 21);
        EXPECT_EQ(Quests.CompletedQuests, 1);
        EXPECT_EQ(Quests.SpeedUps, 6);
        EXPECT_EQ(Quests.CompletedDayliksInSessionTime(), 20);
        EXPECT_EQ(Quests.CompletedDayliks.back().Id, ETask::T4Mobs);
        EXPECT_EQ(Quests.GetFraction(EMob::FractionLegat)->TrustToPlayer, 10 + 21);
        ASSERT_EQ(Quests.Stata.size(), 2u);
        EXPECT_EQ(Quests.Stata[0].Day, 21);
        EXPECT_TRUE(Quests.Stata[0].IsRecord());
        Quests.AddToRecords();
        EXPECT_EQ(Quests.Stata[0].Max, 21);
        EXPECT_EQ(Quests.Stata[0].Day, 0);
    }

    TEST_F(PlayerDayliksTest, OnlyATakenQuestCostsTrustWhenItsTimeIsUp)
    {
        for (const bool isTaken : {true, false})
        {
            // Both quests are due at once because End is the current time. The two rewards mark a
            // quest as taken, and losing it costs 3 trust, 10 - 3 = 7, while the untaken one goes
            // for free.
            const auto d = Open(ETask::Hunting, EDuration::Short);
            d->Giver = EMob::FractionLegat;
            d->End = Times::Now;
            if (isTaken)
                d->Rewards = {EQuestReward::Gold, EQuestReward::Gold};
        }
        Open(ETask::Hunting, EDuration::Short);
        EXPECT_EQ(Quests.DaylikTimeout(), 2);
        EXPECT_EQ(Quests.Dayliks.size(), 1u);
        EXPECT_EQ(Quests.GetFraction(EMob::FractionLegat)->TrustToPlayer, 10 - 3);
    }

    TEST_F(PlayerDayliksTest, WhatWasDeliveredForOneQuestIsGoneForTheOthers)
    {
        // Handing in 10 mobs of type 300 lowers the other quests of that type: 14 - 10 = 4, and 6
        // - 10 stops at 0. The result 2 counts the quests lowered.
        const auto done = Open(ETask::KillMobs, EDuration::Short, 300, 10, 10);
        const auto more = Open(ETask::KillMobs, EDuration::Short, 300, 20, 14);
        const auto less = Open(ETask::KillMobs, EDuration::Short, 300, 20, 6);
        const auto other = Open(ETask::KillMobs, EDuration::Short, 301, 20, 14);
        EXPECT_EQ(Quests.DecreaseOtherDaylikResults(*done), 2);
        EXPECT_EQ(more->FirstTask().Current, 4);
        EXPECT_EQ(less->FirstTask().Current, 0);
        EXPECT_EQ(other->FirstTask().Current, 14);
    }

    TEST_F(PlayerDayliksTest, TheGuidePointsToTheMostUrgentOpenQuest)
    {
        Open(ETask::Ally, EDuration::Short);                       // priority 100
        Open(ETask::KillMobs, EDuration::Short, 300, 1, 1);        // 0, but done
        const auto first = Open(ETask::Hunting, EDuration::Short); // 2
        Open(ETask::PowerLimit, EDuration::Long);                  // 4
        EXPECT_EQ(Quests.GetNearest(Pp), first);
        // With priorities 2 and 4 timed out, only the finished quest and the Ally quest of
        // priority 100 remain, and the guide points to neither.
        Quests.Change({first, EDaylikAction::Timeout});
        Quests.Change({Quests.Dayliks.back(), EDaylikAction::Timeout});
        EXPECT_EQ(Quests.GetNearest(Pp), nullptr);
    }

    TEST_F(PlayerDayliksTest, TheStageAsksForWhatThePlayerLacks)
    {
        // Completions add up over the calls, so the stages below are asked for at totals of 2, 3,
        // 5 and 9.
        const auto complete = [&](int count)
        {
            for (; count > 0; --count)
            {
                Open(ETask::Hunting, EDuration::Short);
                Quests.Complete(Quests.Dayliks.back());
            }
        };
        Pp.Player->Currencies.DronYellow = Pp.Player->Currencies.DronRed = Pp.Player->Currencies.DronBlue = 0;
        complete(2);
        EXPECT_EQ(Quests.GetStadiya(Pp), EDaylikStadiya::I);
        complete(1);
        EXPECT_EQ(Quests.GetStadiya(Pp), EDaylikStadiya::Ally);
        Pp.TerraPlayer->Allies.Add(EMob::AllyTramp, 1);
        EXPECT_EQ(Quests.GetStadiya(Pp), EDaylikStadiya::Dron);
        Pp.Player->Currencies.DronRed = 1;
        EXPECT_EQ(Quests.GetStadiya(Pp), EDaylikStadiya::I);
        complete(2);
        EXPECT_EQ(Quests.GetStadiya(Pp), EDaylikStadiya::II);
        complete(4);
        EXPECT_EQ(Quests.GetStadiya(Pp), EDaylikStadiya::III);
    }

    TEST_F(PlayerDayliksTest, NewQuestPersonsComeUntilAllAreThere)
    {
        EXPECT_EQ(Quests.AddQuestPersons(0, 2), nullptr); // nobody is that low, and the general is not on the map
        std::set<EMob> persons;
        // Ends when a call returns a person already in the set, which means that nobody new was
        // left to add.
        while (true)
        {
            const auto* person = Quests.AddQuestPersons(1000, 2);
            ASSERT_NE(person, nullptr);
            if (!persons.insert(person->Id).second)
            {
                EXPECT_EQ(person->Quests, 3);
                break;
            }
        }
        EXPECT_EQ(Quests.QuestPersons.size(), persons.size() + 1);

        const auto killed = *persons.begin();
        Open(ETask::Hunting, EDuration::Task)->Giver = killed;
        Quests.OnQuestPersonRemove(killed);
        EXPECT_TRUE(Quests.Dayliks.empty());
        EXPECT_EQ(Quests.GetQuestPerson(killed), nullptr);
    }

    // From the offer to the pay.
    TEST_F(PlayerDayliksTest, AQuestIsOfferedMadeHarderCompletedAndPaid)
    {
        auto& collections = Pp.Player->Collections;
        const auto quest = Open(ETask::Collection, EDuration::Short, ToNumber(ECollection::T1Poison), 2);
        quest->Giver = EMob::FractionContrabandist;
        const int worth = quest->InitBaseLoot(*Pp.TerraPlayer)->FarmedCP;
        EXPECT_GT(worth, 5);
        Quests.GetFraction(quest->Giver)->TrustToPlayer = 30; // two of his rewards are open
        // Each raise uses up one open reward, so the third finds none and is refused.
        EXPECT_TRUE(quest->AddDifficult(Pp));
        EXPECT_TRUE(quest->AddDifficult(Pp));
        EXPECT_FALSE(quest->AddDifficult(Pp));

        EXPECT_FALSE(quest->CanComplete(Pp));
        for (const auto& task : quest->Tasks)
            collections.AddCollection(static_cast<ECollection>(task.Type), task.Count, true);
        ASSERT_TRUE(quest->TryTakeObjects(Pp));
        Quests.Complete(quest);
        EXPECT_EQ(collections.CountAll(), 0);
        // A plain quest gives 1 trust; this one, with its two added rewards, gives 3.
        EXPECT_EQ(Quests.GetFraction(EMob::FractionContrabandist)->TrustToPlayer, 30 + 3);
        EXPECT_EQ(Quests.Completed, 1);
        EXPECT_EQ(quest->Rewards->size(), 2u);
    }
}
