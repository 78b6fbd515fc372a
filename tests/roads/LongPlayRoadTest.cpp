// Somebody who plays on for days: he taps, drags and waits, earns what the next step costs, and is given nothing.

#include <fstream>
#include <iostream>

#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/tutorial/skip/TutorialSkipController.h"
#include "client/ui/LocalText.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/goals/PlayerTargets.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/TextLocalExt.h"
#include "platform/scenes/Scenes.h"
#include "platform/time/FrameLoop.h"
#include "platform/time/Routines.h"
#include "platform/world/MeshRenderer.h"
#include "roads/ForgeRoad.h"
#include "roads/GameClock.h"
#include "roads/Newcomer.h"
#include "roads/WorldRoad.h"
#include "roads/WorldTaps.h"

namespace Trelvane::Roads
{
    using namespace Client;
    using namespace Newcomer;

    namespace
    {
        void SkipTheStory(ScriptedPlayer& player)
        {
            EnterWorld(player);
            player.Await("the offer to skip", [] { return Shown<TutorialSkipController>(); });
            player.Tap("#Leave/Go");
            player.Tap("#Sure/Yes");
            player.Await("#StartButton");
            player.Wait(2);
        }

        // What comes to him by itself: words, battles, and errands that are done.
        bool IsBusy(ScriptedPlayer& player)
        {
            return Answer(player) || HandInErrands(player) || !HasPeace(player);
        }

        // Of the kind that an errand asks for: held until a drone takes it.
        void BreakBlock(ScriptedPlayer& player, const Daylik& errand)
        {
            constexpr float arm = 5, holding = 2.5F;

            const auto way = [](const auto* block) { return PlayerLinks::GetDistance(block->Box().Center); };
            auto blocks =
                PlayerLinks::GetTerraUnderPlayer()->GetDestroyes(static_cast<ETerraObject>(errand.FirstTask().Type));
            std::ranges::sort(blocks, {}, way);
            if (blocks.empty())
                return;
            if (way(blocks.front()) < arm)
                TryTapWorld(player, blocks.front()->GetObject(), holding);
            else
                GoTo(player, blocks.front()->Box().Center);
        }

        void DoFirstErrand(ScriptedPlayer& player)
        {
            const auto act = [&]
            {
                if (IsBusy(player))
                    return;
                if (const auto errand = PlayerModel::I->TerraPlayer->Dayliks->GetDaylik(ETask::Destroy))
                    BreakBlock(player, *errand);
            };
            PlayUntil(
                player, "thankful settler", [] { return PlayerModel::I->Counters().LoyalistsAll > 0; }, act);
        }

        // The weakest that nobody holds, beside his own.
        MapPos NextLand()
        {
            auto lands = GlobalMapGenerator2::Model->Map.GetEnemyTerrasNearPlayer(PlayerModel::Id());
            std::erase_if(lands, [](const auto& land) { return land->T != ETerraType::Terra || !land->Owner.empty(); });
            const auto weakest = std::ranges::min_element(lands, {}, [](const auto& land) { return land->TL; });
            if (weakest == lands.end())
                throw std::runtime_error("there is no land to take");
            return (*weakest)->GetPosition();
        }

        void AwaitEvening(ScriptedPlayer& player, int day)
        {
            PlayUntil(
                player, "evening", [day] { return PlayerModel::I->Player->Rating.Days.Value >= day; },
                [&] { IsBusy(player); });
        }

        // What must not grow as long as the game runs.
        struct Load
        {
            size_t Objects = Scenes::FindComponents<Transform>().size(), Routines = Platform::Routines::Count();
            size_t Handlers = FrameLoop::At(EFrameStep::Input).Count() +
                              ServerController::Game->OnUpdateTargets.Count() +
                              ServerController::Game->OnUpdateCurrency.Count() + GameEvents::OnPersonKilled.Count();

            friend std::ostream& operator<<(std::ostream& out, const Load& load)
            {
                return out << load.Objects << " objects, " << load.Routines << " routines, " << load.Handlers
                           << " handlers";
            }
        };

        class LongPlayRoadTest : public ForgeRoad
        {
        protected:
            LongPlayRoadTest()
            {
                Server.Newcomers = "story";
                Server.Program = [this](const std::string& folder, int port) { clock_.Serve(folder, port); };
            }

            // A road that fails shows what the server has said.
            void TearDown() override
            {
                if (std::ifstream log(GameClock::Log(Server.Folder())); HasFailure() && log)
                    std::cerr << log.rdbuf();
                ForgeRoad::TearDown();
            }

            void Begin(ScriptedPlayer& player)
            {
                for (const auto* words : {"force enable Armor", "able TransportShip", "Destroy TransportShip"})
                    player.ExpectError(words); // the first is told of every new hero, the others of a ghost
                clock_.Follow();
            }

            // On the land behind the story, as soon as he may.
            void Land(ScriptedPlayer& player)
            {
                Begin(player);
                MakeFirstHero(player);
                SkipTheStory(player);
                player.Tap("#StartButton");
                EnterWorld(player);
            }

            // On the land that he has.
            void GoOn(ScriptedPlayer& player)
            {
                Begin(player);
                player.Await("#StartButton");
                player.Wait(2);
                player.Tap("#StartButton");
                EnterWorld(player);
            }

            bool IsGoalReached() const
            {
                bool isReached = false;
                Server.ChangeProfile(Server.IssuedLogin(),
                                     [&](Trelvane::Server::Profile& profile) {
                                         isReached = profile.Map->Peek()->Players.front()->Targets->IsTargetCompleted();
                                     });
                return isReached;
            }

            // By the planet's map, which is open.
            static void FlyTo(ScriptedPlayer& player, ELocation place)
            {
                player.Await(TextLocalExt::Name(ELocation::L5Kovcheg));
                player.Wait(4);
                player.Tap("#L5Kovcheg/Plate");
                player.Wait(2);
                player.Tap("#Challenge");
                player.Await(TextLocalExt::Name(place));
                player.Wait(4);
                player.Tap("#" + NameOf(place) + "/Plate");
                player.Look("Mission", 3);
                player.Tap("#Challenge");
                EnterWorld(player);
                EXPECT_EQ(PlayerModel::I->Terra->Location, place);
                player.Look("Landed", 2);
            }

            // Honest play never meets the bounds that are there for cheats.
            void ExpectNoCutClaims() const
            {
                std::ifstream log(GameClock::Log(Server.Folder()));
                ASSERT_TRUE(log);
                for (std::string line; std::getline(log, line);)
                    EXPECT_EQ(line.find(" claims "), line.npos) << line;
            }

            GameClock clock_;
        };
    }

    // Both are switched off until they have passed five times in a row. On some maps the weakest neighbours are too
    // strong for him, and who has lost his last life waits in the lobby. LongPlayTest of the server goes this way by
    // requests.

    // He does an errand, wins a land and lives on. A day of the game has ten minutes.
    TEST_P(LongPlayRoadTest, DISABLED_HisDaysLeaveNothingBehind)
    {
        ASSERT_TRUE(Play(
            [this](ScriptedPlayer& player)
            {
                Land(player);
                player.Look("Land", 2);
                DoFirstErrand(player);
                player.Look("Errand", 2);
                TakeTerra(player, NextLand());
                AwaitEvening(player, 1);
                player.Look("Evening", 2);
                const Load first;
                AwaitEvening(player, 2);
                const Load second;
                SCOPED_TRACE(testing::PrintToString(first) + ", then " + testing::PrintToString(second));
                EXPECT_LT(second.Objects, first.Objects + first.Objects / 5); // people come, and plants grow
                EXPECT_LE(second.Routines, first.Routines + 5);
                EXPECT_LE(second.Handlers, first.Handlers + 2);
            }));
        ExpectNoCutClaims();
    }

    // A land a day, until the location has what it asks for.
    TEST_P(LongPlayRoadTest, DISABLED_ALocationIsWonAndTheNextOneBegins)
    {
        constexpr int patience = 8; // days

        ASSERT_TRUE(Play([this](ScriptedPlayer& player) { Land(player); }));
        clock_.Skip(10 * Times::Hour);
        ASSERT_TRUE(Play(
            [this](ScriptedPlayer& player)
            {
                Begin(player);
                OpenCraft(player); // a way to the planet's map, too
                player.Tap("#MapSection");
                FlyTo(player, ELocation::L5Kovcheg1);
                TakeTerra(player, NextLand());
            }));
        for (int day = 0; !IsGoalReached(); ++day)
        {
            ASSERT_LT(day, patience);
            clock_.Skip(Times::Hour);
            ASSERT_TRUE(Play(
                [this](ScriptedPlayer& player)
                {
                    GoOn(player);
                    TakeTerra(player, NextLand());
                }));
        }
        clock_.Skip(Times::Hour);
        ASSERT_TRUE(Play(
            [this](ScriptedPlayer& player)
            {
                GoOn(player);
                PlayUntil(
                    player, "way to the mission", [&] { return player.Sees(LocalText::Get("ЗавершитьМиссию")); },
                    [&]
                    {
                        if (!IsBusy(player))
                            TryTap(player, "#Goal/Medal/Button");
                    });
                player.Look("Reached", 2);
                player.Tap(LocalText::Get("ЗавершитьМиссию"));
                player.Await("#Flag");
                player.Look("Won", 3);
            }));
        clock_.Skip(Times::Hour);
        ASSERT_TRUE(Play(
            [this](ScriptedPlayer& player)
            {
                Begin(player);
                player.Await("#StartButton");
                player.Wait(2);
                player.Tap("#StartButton");
                FlyTo(player, ELocation::L5Kovcheg2);
            }));
        ExpectNoCutClaims();
    }

    WALK(LongPlayRoadTest, Once)
}
