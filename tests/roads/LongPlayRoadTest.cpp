// Somebody who plays on for days: he taps, drags and waits, earns what the next step costs, and is given nothing.

#include <fstream>

#include "client/core/player/PlayerModel.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/tutorial/skip/TutorialSkipController.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/TextLocalExt.h"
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

        class LongPlayRoadTest : public ForgeRoad
        {
        protected:
            LongPlayRoadTest()
            {
                Server.Newcomers = "story";
                Server.Program = [this](const std::string& folder, int port) { clock_.Serve(folder, port); };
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

    // Both are switched off until they have passed five times in a row: on a busy machine they wait in vain now and
    // then. A day of the game has ten minutes.
    TEST_P(LongPlayRoadTest, DISABLED_TheFirstDay)
    {
        ASSERT_TRUE(Play(
            [this](ScriptedPlayer& player)
            {
                Land(player);
                player.Look("Land", 2);
                DoFirstErrand(player);
                player.Look("Errand", 2);
                const auto& home = GlobalMapGenerator2::Model->GetCentrPos();
                TakeTerra(player, MapPos(home.X + 1, home.Y));
                PlayUntil(
                    player, "evening", [] { return PlayerModel::I->Player->Rating.Days.Value > 0; },
                    [&] { IsBusy(player); });
                player.Look("Evening", 2);
            }));
        ExpectNoCutClaims();
    }

    // The next morning he goes from the forge to the planet's map, and leaves for another land.
    TEST_P(LongPlayRoadTest, DISABLED_ANightAndAnotherLand)
    {
        ASSERT_TRUE(Play([this](ScriptedPlayer& player) { Land(player); }));
        clock_.Skip(10 * Times::Hour);
        ASSERT_TRUE(Play(
            [this](ScriptedPlayer& player)
            {
                Begin(player);
                OpenCraft(player);
                player.Tap("#MapSection");
                player.Await(TextLocalExt::Name(ELocation::L5Kovcheg));
                player.Wait(4);
                player.Tap("#L5Kovcheg/Plate");
                player.Wait(2);
                player.Tap("#Challenge");
                player.Await(TextLocalExt::Name(ELocation::L5Kovcheg1));
                player.Wait(4);
                player.Tap("#L5Kovcheg1/Plate");
                player.Look("Mission", 3);
                player.Tap("#Challenge");
                EnterWorld(player);
                EXPECT_EQ(PlayerModel::I->Terra->Location, ELocation::L5Kovcheg1);
                player.Look("Landed", 2);
            }));
        ExpectNoCutClaims();
    }

    WALK(LongPlayRoadTest, Once)
}
