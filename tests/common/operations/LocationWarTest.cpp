/*
 * Checks the war for a location, where players and bosses collect flags until one side leads by
 * far or the time runs out. CheckResult decides the outcome and SetState applies it, clears the
 * flags and tells the subscribers. The last test covers the list of participants and the end of a
 * day.
 */
#include "common/operations/LocationWar.h"

#include "common/player/Player.h"
#include "common/player/Times.h"

namespace Trelvane::Common
{
    TEST(LocationWarTest, IsWonByFarOrAtItsEnd)
    {
        struct Case
        {
            int Players, Bosses;
            bool IsOver;
            EWarState State;
        };
        using enum EWarState;
        // At 10 flags against it a side needs 22, as 21 is not enough. The case 20:0 shows that
        // the ratio alone doesn't decide. When time is up, a tie goes to the players.
        for (const auto& c : {Case{10, 21, false, Battle},
                              {10, 22, false, BossWin},
                              {30, 14, false, PlayersWin},
                              {20, 0, false, Battle},
                              {15, 15, true, PlayersWin},
                              {15, 16, true, BossWin}})
        {
            Times::Now = 1000;
            LocationWar war(ELocation::L5Kovcheg);
            war.SetState(Battle);
            war.PlayersFlags = c.Players;
            war.BossesFlags = c.Bosses;
            // The war is over in the very second of FinishTime; 1001 leaves one second to fight.
            war.FinishTime = c.IsOver ? 1000 : 1001;
            war.CheckResult();
            EXPECT_EQ(war.State, c.State) << c.Players << ":" << c.Bosses;
            EXPECT_EQ(war.PlayersFlags, c.State == Battle ? c.Players : 0);
        }
    }

    TEST(LocationWarTest, StartsAnewWhereASideIsAtHome)
    {
        LocationWar war(ELocation::L5KovchegPlayers);
        std::vector<EWarState> heard;
        war.OnChangeState.Add([&](LocationWar& changed) { heard.push_back(changed.State); });
        war.SetState(EWarState::PlayersWin);
        war.SetState(EWarState::BossWin);
        // At the players' home a boss win turns into a new battle, and subscribers hear the state
        // that was really set.
        EXPECT_EQ(heard, (std::vector{EWarState::PlayersWin, EWarState::Battle}));
    }

    TEST(LocationWarTest, ATopListBeginsWithTheWeakest)
    {
        LocationWar war(ELocation::L5Kovcheg);
        for (const int cp : {30, 10, 20})
        {
            auto player = MakeRef<LocationWarPlayer>();
            player->CP = cp;
            player->PlayerCP = 2 * cp;
            war.Players[std::to_string(cp)] = player;
        }
        const auto top = war.GetWarTop(2);
        ASSERT_EQ(top->PlayersByCP.size(), 2u);
        EXPECT_EQ(top->PlayersByCP[0]->CP, 10);
        // The sum takes in all three players, 2 * (30 + 10 + 20), though the list is cut to two.
        EXPECT_EQ(top->PlayersCP, 120);
        EXPECT_TRUE(top->Players.empty());
        war.OnDayEnd();
        EXPECT_EQ(war.BossesFlags, 1);
    }
}
