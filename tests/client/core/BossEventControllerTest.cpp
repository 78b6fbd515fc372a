/*
 * Drives the boss timers and the plague directly, without a running game scene, and checks both
 * the counters kept in the map and the requests that reach the scripted server.
 */
#include "client/core/BossEventController.h"

#include "client/core/RequestsFixture.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/holding/TerraPlayer.h"

namespace Trelvane::Client
{
    class BossEventControllerTest : public RequestsFixture
    {
    };

    TEST_F(BossEventControllerTest, BossesActWhenTheirTimeIsOver)
    {
        BaseTerra map;
        // With ten seconds passing, 5 and 10 are used up and start again at 60, while 11 keeps 1;
        // exactly zero counts as over.
        for (const int left : {5, 10, 11})
        {
            auto boss = map.Bosses.emplace_back(MakeRef<TerraBoss>());
            boss->CurTimeToAction = left;
            boss->TimeToAction = 60;
        }
        BossEventController bosses;
        // A stopped timer must leave even an overdue boss untouched.
        bosses.IsBossTimerStop = true;
        bosses.BossTimer2(map, 10);
        EXPECT_EQ(map.Bosses.front()->CurTimeToAction, 5);
        bosses.IsBossTimerStop = false;
        bosses.BossTimer2(map, 10);
        EXPECT_EQ(map.Bosses[0]->CurTimeToAction, 60);
        EXPECT_EQ(map.Bosses[1]->CurTimeToAction, 60);
        EXPECT_EQ(map.Bosses[2]->CurTimeToAction, 1);
        // One request for each boss that acted, none for the third.
        EXPECT_EQ(Requests().size(), 2U);
    }

    TEST_F(BossEventControllerTest, APlagueWithoutCitizensInSightEndsAtOnce)
    {
        ExpectError("No - "); // the test names no boss
        Model().Counters().Citizens = 10;
        // No frame runs between the start and the check, so the routine must finish without
        // waiting even once.
        const auto plague = FrameLoop::Hub().Run(BossEventController::FinalChuma(MakeRef<TerraBoss>()));
        EXPECT_TRUE(plague.IsDone());
        EXPECT_EQ(Requests().size(), 1U);
    }
}
