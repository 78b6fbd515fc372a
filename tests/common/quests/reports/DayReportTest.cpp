/*
 * Checks the daily report and the comparison of two days' statistics. DayReport is built from the
 * history, the player's targets and the race on the map, and takes the entries since the last
 * report. Its sections compare hero and boss by steps of the race. DayStats works on snapshots
 * instead: SetStats reads the present values, and Calc lists what changed against an earlier
 * snapshot.
 */
#include "common/quests/reports/DayReport.h"

#include <gtest/gtest.h>

#include "common/player/Player.h"
#include "common/player/PlayerParams.h"
#include "common/player/Times.h"
#include "common/player/progress/EHistory.h"
#include "common/player/progress/History.h"
#include "common/quests/goals/AchiverTargets.h"
#include "common/quests/goals/PlayerTargets.h"
#include "common/quests/reports/DayStats.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/holding/TerraPlayer.h"

namespace Trelvane::Common
{
    TEST(DayReportTest, StatsKeepTheBestAndNameTheLargest)
    {
        ReportStats day{{0, 5, 5}}, records{{3, 0, 7}};
        // Buildings and the third value are both 5, and the earlier one wins. With nothing but
        // zeros the first kind, Enemies, is named.
        EXPECT_EQ(day.GetMaxStat(), EWinResult::Buildings);
        EXPECT_EQ(ReportStats().GetMaxStat(), EWinResult::Enemies);
        records.AddToRecords(day);
        EXPECT_EQ(records.Stats, ReportStats({3, 5, 7}).Stats);
    }

    TEST(DayReportTest, ASectionComparesStepsNotPoints)
    {
        struct
        {
            int Hero, Boss;
            ETargetPervee First;
        } cases[] = {{20, 27, ETargetPervee::Near}, {20, 28, ETargetPervee::Boss}, {30, 10, ETargetPervee::Player}};
        for (const auto& c : cases)
            EXPECT_EQ((ReportSection{.BossProgress = c.Boss, .HeroProgress = c.Hero}).IsBossPervee(), c.First);
        // 20 is 6 points into a step of 14.
        EXPECT_FLOAT_EQ(ReportSection{.HeroProgress = 20}.GetProgressCoef(), 6 / 14.0f);
    }

    TEST(DayReportTest, ADayIsCountedFromTheLastReport)
    {
        // The clock is a shared static, so the old value is kept and put back once the report is
        // built, or later tests would run at this time.
        const int now = std::exchange(Times::Now, 100'000);
        BaseHistory history;
        const auto add = [&](EHistory kind, int subject, int count, int time)
        {
            History entry;
            entry.A = subject;
            entry.N = count;
            entry.T = time;
            history.History[NameOf(kind)].push_back(entry);
        };
        TerraPlayer tp;
        tp.Counters.Begin = 7;
        // The last report of this session, matched by Begin = 7, was at 90'000. It makes the new
        // one day 2 and shuts out the death at 80'000.
        add(EHistory::DayReport, 7, 0, 90'000);
        add(EHistory::MobDie, 0, 1, 80'000); // of the day before
        add(EHistory::MobDie, 0, 1, 95'000);
        add(EHistory::ChangeCurrency, ToNumber(ECurrency::DronRed), 5, 95'000);
        // Losses are not subtracted, so Drones stays at 5 and not 2, and Gold is no drone and adds
        // nothing.
        add(EHistory::ChangeCurrency, ToNumber(ECurrency::DronRed), -3, 95'000);
        add(EHistory::ChangeCurrency, ToNumber(ECurrency::Gold), 500, 95'000);
        for (int i = 0; i < 2; ++i)
            add(EHistory::MainTarget, ToNumber(EMainTarget::TAdd4Builds), 1, 95'000);

        tp.Targets->Targets = {EMainTarget::TAdd4Builds, EMainTarget::TCaptureTerra};
        // Two of the four builds of the next deed give the progress of 0.5 expected below.
        tp.Targets->AddSubprogress(EMainTarget::TAdd4Builds, 2);
        BaseTerra map;
        map.Targets = MakeRef<AchiverTargets>(AchiverTargets::Generate());

        const DayReport report(&history, tp, map);
        Times::Now = now;
        EXPECT_EQ(report.Day, 2);
        EXPECT_EQ(report.Session, 1);
        EXPECT_EQ(report.Stats.Get(EWinResult::Enemies), 1);
        EXPECT_EQ(report.Stats.Get(EWinResult::Drones), 5);
        ASSERT_EQ(report.Sections.size(), 2u);
        EXPECT_EQ(report.Sections[0].Type, EMainTargetGroup::Main);
        const auto& builds = report.Sections[1].Results.at(0);
        EXPECT_EQ(builds.Count, 2);
        EXPECT_FLOAT_EQ(builds.Progress, 0.5f);
        EXPECT_EQ(report.Sections[1].NextBonus, map.Targets->TargetsSave[0].Bonus);
    }

    TEST(DayStatsTest, ADayIsComparedWithTheOneBefore)
    {
        const PlayerParams pp(MakeRef<Player>(), MakeRef<TerraPlayer>());
        auto& money = pp.Player->Currencies;
        money.Crystals = 120;
        DayStats before, today;
        // The snapshot has to be taken before the currencies change, or there would be no
        // difference to report.
        before.SetStats(pp);
        money.Crystals = 150;
        pp.TerraPlayer->Counters.TerraCount = 3;
        today.Add(EAnalit::Build, 4);
        today.SetStats(pp);
        const auto report = today.Calc(before);
        EXPECT_EQ(report.at("Currencies").at("Crystall"), 30);
        // A value that did not change is left out of its group.
        EXPECT_FALSE(report.at("Currencies").contains("DronRed"));
        EXPECT_EQ(report.at("Economy").at("Terras"), 3);
        EXPECT_EQ(report.at("Economy").at("Build"), 4);
        EXPECT_EQ(report.size(), 4u);
    }
}
