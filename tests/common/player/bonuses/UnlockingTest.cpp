/*
 * Checks what a player is steered towards next: buildings that keep level with the first of their
 * sort, prizes that leave such followers out, and pieces chosen by what the nearest unlocks still
 * lack. The tests set forms and stocks by hand and then ask for the next step.
 */
#include <set>

#include <gtest/gtest.h>

#include "common/player/bonuses/PlayerUnlock.h"
#include "common/player/bonuses/Unlocking.h"
#include "common/player/progress/LeagueData.h"

namespace Trelvane::Common
{
    TEST(UnlockingTest, OnlyBuildingsKeepStepWithTheFirstOfTheirSort)
    {
        PlayerUnlock unlock;
        unlock.Init();
        unlock.Allies.Add(EMob::AllyStalker);
        unlock.Allies.Get(EMob::AllyDroidX1)->Form = 1;
        unlock.Builds.Get(EBuilding::EcoAmplifier)->Form = 2;
        // The form of EcoAmplifier passes to EcoRepair, and a missing follower such as DLaser is
        // added. Allies are left alone: AllyStalker stays at 0 although AllyDroidX1 is at 1.
        Unlocking::KeepStep(unlock);
        EXPECT_EQ(unlock.Allies.GetForm(EMob::AllyStalker), 0);
        EXPECT_EQ(unlock.Builds.GetForm(EBuilding::EcoRepair), 2);
        EXPECT_TRUE(unlock.Builds.Contains(EBuilding::DLaser));
        EXPECT_EQ(unlock.Builds.GetForm(EBuilding::DLaser), 0);

        std::set<EMob> allies;
        // One call need not offer AllyStalker, so many are made and the allies seen are collected.
        for (int i = 0; i < 200; ++i)
            for (const auto& prize : Unlocking::GetNextPrizes(unlock))
            {
                EXPECT_FALSE(Unlocking::IsFollower(prize)) << prize.ToString();
                if (prize.Type == EVictoryPrizeType::Mob)
                    allies.insert(prize.GetMob());
            }
        EXPECT_TRUE(allies.contains(EMob::AllyStalker));
    }

    TEST(UnlockingTest, PiecesAreForTheNearestUnlocks)
    {
        PlayerUnlock unlock;
        unlock.Init();
        const auto& first = LeagueData::GetLeague(0);
        unlock.Add(EBonus::UQuarkLamp, 5); // the armoury lacks seven of the other kind
        EXPECT_EQ(Unlocking::GetNextPiece(unlock, first), EBonus::UHalfLifeGenerator);
        unlock.Add(EBonus::UHalfLifeGenerator, 7); // it can be had: on to the next
        // The answer depends on the present stock, so the order of adding and asking matters here.
        const auto next = Unlocking::GetNextPiece(unlock, first);
        EXPECT_NE(next, EBonus::UHalfLifeGenerator);
        unlock.Add(next, 5); // it turns to the kind of which he lacks the most now
        EXPECT_NE(Unlocking::GetNextPiece(unlock, first), next);
    }
}
