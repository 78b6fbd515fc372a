/*
 * Plays through days as one player would and checks what they leave behind. The first test stays
 * in one play and compares the load of three evenings; the second is cut into plays, between which
 * the clock is moved on and the stored progress is read. Long waits go through PlayUntil with an
 * action that asks IsBusy first and does its own work only when nothing else presses. Both tests
 * end with a look through the server's log.
 */
#include <iostream>
#include <span>

#include <malloc.h>
#include <sanitizer/allocator_interface.h>

#include "client/battle/reverse/ReverseAttackActive.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/ui/LocalText.h"
#include "client/ui/UIController.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/goals/PlayerTargets.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/holding/TerraPlayer.h"
#include "platform/scenes/Resources.h"
#include "platform/scenes/Scenes.h"
#include "platform/time/Clock.h"
#include "platform/time/FrameLoop.h"
#include "platform/time/Routines.h"
#include "platform/world/MeshRenderer.h"
#include "roads/LongPlayRoad.h"
#include "roads/Newcomer.h"
#include "roads/WorldRoad.h"
#include "roads/WorldTaps.h"

// Being weak, its address is null when nothing defines it, and Allocated tests that before the
// call.
extern "C" size_t __sanitizer_get_current_allocated_bytes() __attribute__((weak)); // missing without sanitizers

namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        // What comes to him by itself: defeats, words, battles, and errands that are done.
        bool IsBusy(Newcomer& player)
        {
            // The order counts: as soon as one of them has done something the rest is not asked,
            // so he does one thing a turn. The last does nothing itself and only keeps the caller
            // from starting work without peace.
            return HoldOut(player) || player.Answer() || player.HandInErrands() || !player.HasPeace();
        }

        // Of the kind that an errand asks for: held until a drone takes it.
        void BreakBlock(Newcomer& player, const Daylik& errand)
        {
            constexpr float arm = 5, holding = 2.5F;

            const auto way = [](const auto* block) { return PlayerLinks::GetDistance(block->Box().Center); };
            // The type of the task is read as a kind of object on the land, so the errand must be
            // one of destroying, as the caller makes sure.
            auto blocks =
                PlayerLinks::GetTerraUnderPlayer()->GetDestroyes(static_cast<ETerraObject>(errand.FirstTask().Type));
            std::ranges::sort(blocks, {}, way);
            // With nothing to break this turn is simply left out; the caller asks again.
            if (blocks.empty())
                return;
            // One step for each call: with the nearest block 8 away he walks, and on a later turn,
            // when it is 4 away, he holds it for 2.5 seconds.
            if (way(blocks.front()) < arm)
                TryTapWorld(player, blocks.front()->GetObject(), holding);
            else
                player.GoTo(blocks.front()->Box().Center);
        }

        void DoFirstErrand(Newcomer& player)
        {
            const auto act = [&]
            {
                if (IsBusy(player))
                    return;
                // The errand is looked up anew on each turn, since it may be missing or have been
                // replaced since the last one.
                if (const auto errand = PlayerModel::I->TerraPlayer->Dayliks->GetDaylik(ETask::Destroy))
                    BreakBlock(player, *errand);
            };
            // The goal is a loyalist that is counted, not a broken block; handing in is left to
            // IsBusy.
            player.PlayUntil("thankful settler", [] { return PlayerModel::I->Counters().LoyalistsAll > 0; }, act);
        }

        // By the clock: the sun rises anew for everybody who lands, and he may fall before it sets.
        void AwaitEvening(Newcomer& player)
        {
            constexpr int parts = 6; // a day is longer than his patience
            constexpr float seconds = 100, guard = 12;

            // Six parts of 100 seconds make 600, the ten minutes of a day, and each part is a wait
            // of its own with its own limit.
            for (int part = 0; part < parts; ++part)
                player.PlayUntil(
                    "evening", [end = Clock::Seconds() + seconds] { return Clock::Seconds() > end; },
                    [&]
                    {
                        if (!IsBusy(player) && !PlayerLinks::IsNear(Home(), guard))
                            player.GoTo(Home()); // whoever comes for the capsule meets him
                    });
            // What an attack needs goes with its last dead, up to a minute after it.
            const auto isQuiet = []
            { return !PlayerLinks::IsBattle && UIController::I->IsNormalGame() && !Shown<ReverseAttackActive>(); };
            // The load is measured right after this, so a battle that still runs would be counted
            // in it. Windows are closed on the way because an open one can keep the game from
            // being normal.
            player.PlayUntil("quiet moment", isQuiet,
                             [&]
                             {
                                 if (!IsBusy(player))
                                     player.CloseWindow();
                             });
        }

        size_t Allocated()
        {
            // In bytes, from the sanitizer if there is one, otherwise from the C library.
            return __sanitizer_get_current_allocated_bytes ? __sanitizer_get_current_allocated_bytes()
                                                           : ::mallinfo2().uordblks;
        }

        // What must not grow as long as the game runs.
        struct Load
        {
            // The initial values are the measurement itself: whoever makes a Load takes a reading
            // at that moment, and a copy keeps the old one.
            size_t Objects = Scenes::FindComponents<Transform>().size(), Routines = Platform::Routines::Count();
            size_t Handlers = FrameLoop::At(EFrameStep::Input).Count() +
                              ServerController::Game->OnUpdateTargets.Count() +
                              ServerController::Game->OnUpdateCurrency.Count() + GameEvents::OnPersonKilled.Count();
            // Whole megabytes, rounded down.
            size_t Megabytes = Allocated() >> 20;

            friend std::ostream& operator<<(std::ostream& out, const Load& load)
            {
                return out << load.Objects << " objects, " << load.Routines << " routines, " << load.Handlers
                           << " handlers, " << load.Megabytes << " MB";
            }
        };

        class LongPlayRoadTest : public LongPlayRoad
        {
        protected:
            struct State
            {
                bool IsGoalReached = false;
                int Lands = 0;
            };

            // Reads the stores directly, so it belongs between two plays, when the server is
            // stopped. It goes through ChangeProfile, which saves the profile again unchanged. It
            // counts on a single issued account and on a holding with at least one player.
            State Now() const
            {
                State state;
                Server.ChangeProfile(Server.IssuedLogin(),
                                     [&](Trelvane::Server::Profile& profile)
                                     {
                                         const auto holding = profile.Map->Peek()->Players.front();
                                         state = {holding->Targets->IsTargetCompleted(), holding->Counters.TerraCount};
                                     });
                return state;
            }
        };
    }

    // He does an errand, wins a land and lives on. A day of the game has ten minutes.
    TEST_P(LongPlayRoadTest, HisDaysLeaveNothingBehind)
    {
        ASSERT_TRUE(Play(
            [this](Newcomer& player)
            {
                Land(player);
                player.Look("Land", 2);
                DoFirstErrand(player);
                player.Look("Errand", 2);
                player.TakeTerra(NextLand());
                std::vector<Load> loads;
                for (int day = 1; day <= 3; ++day)
                {
                    AwaitEvening(player);
                    // Done before the reading, so that resources nobody uses any more are not
                    // taken for something left behind.
                    Resources::FreeUnused();
                    // Made without arguments, which measures now.
                    loads.emplace_back();
                    std::cout << "evening " << day << ": " << loads.back() << std::endl;
                }
                player.Look("Evening", 2);
                // How many stand around him differs from evening to evening; what is left behind would only grow.
                const auto& first = loads.front();
                const auto later = std::span(loads).subspan(1);
                // The smallest of the later evenings is taken for each value by itself. With 900,
                // 1300 and 950 objects it is 950, which is below 900 + 300, so one crowded evening
                // does no harm; steady growth would raise both later values.
                const auto least = [&](auto what) { return std::invoke(what, std::ranges::min(later, {}, what)); };
                EXPECT_LT(least(&Load::Objects), first.Objects + first.Objects / 3);
                EXPECT_LE(least(&Load::Routines), first.Routines + 15);
                EXPECT_LE(least(&Load::Handlers), first.Handlers + 2);
                // Once it has been open, the map of tasks keeps some 20 MB of pictures.
                EXPECT_LT(least(&Load::Megabytes), first.Megabytes + 30);
            }));
        ExpectNoCutClaims();
    }

    // A land a day, until the location has what it asks for.
    TEST_P(LongPlayRoadTest, ALocationIsWonAndTheNextOneBegins)
    {
        constexpr int patience = 8; // days

        // Each Play is a visit of its own, so that the clock can be moved on between them.
        ASSERT_TRUE(Play([this](Newcomer& player) { Land(player); }));
        Time.Skip(10 * Times::Hour);
        ASSERT_TRUE(Play(
            [this](Newcomer& player)
            {
                // FlyTo does not call Begin, so it is done here before anything is tapped.
                Begin();
                OpenCraft(player); // a way to the planet's map, too
                player.Tap("#MapSection");
                FlyTo(player, ELocation::L5Kovcheg1);
                player.TakeTerra(NextLand());
            }));
        // The land taken in the play above is the first try.
        int tries = 1;
        // The state is read anew after each play. With a patience of 8, up to seven more lands are
        // tried before the assertion stops the test.
        for (auto state = Now(); !state.IsGoalReached; state = Now(), ++tries)
        {
            ASSERT_LT(tries, patience);
            // The land he began with is not a win, hence the 1. After three tries with three lands
            // he has won two and lost one, so the second weakest neighbour is next; without
            // defeats it is the weakest.
            const int defeats = tries - (state.Lands - 1); // another neighbour may be weaker
            Time.Skip(Times::Hour);
            ASSERT_TRUE(Play(
                [&](Newcomer& player)
                {
                    GoOn(player);
                    player.TakeTerra(NextLand(defeats));
                }));
        }
        Time.Skip(Times::Hour);
        ASSERT_TRUE(Play(
            [this](Newcomer& player)
            {
                GoOn(player);
                player.PlayUntil(
                    "way to the mission", [&] { return player.Sees(LocalText::Get("ЗавершитьМиссию")); },
                    [&]
                    {
                        // A tap that finds no button does no harm, as it is tried again on later
                        // turns until the words are seen.
                        if (!IsBusy(player))
                            player.TryTap("#Goal/Medal/Button");
                    });
                player.Look("Reached", 2);
                player.Tap(LocalText::Get("ЗавершитьМиссию"));
                player.Await("#Flag");
                player.Look("Won", 3);
            }));
        Time.Skip(Times::Hour);
        ASSERT_TRUE(Play(
            [this](Newcomer& player)
            {
                // Begin without GoOn: the prizes are taken and the start button is tapped before
                // he enters any world, which FlyTo then does.
                Begin();
                TakePrizes(player);
                player.Tap("#StartButton");
                FlyTo(player, ELocation::L5Kovcheg2);
            }));
        ExpectNoCutClaims();
    }

    WALK(LongPlayRoadTest, Once)
}
