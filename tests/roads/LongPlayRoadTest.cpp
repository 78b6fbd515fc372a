// Somebody who plays on for days: he taps, drags and waits, earns what the next step costs, and is given nothing.

#include <fstream>
#include <iostream>

#include <sanitizer/allocator_interface.h>

#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/craft/flow/PreCraftController.h"
#include "client/craft/quests/Solutions.h"
#include "client/craft/session/CraftController.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/tutorial/skip/TutorialSkipController.h"
#include "client/ui/LocalText.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/modules/BaseElement.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/heroes/Character.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/goals/PlayerTargets.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/EnumsExtensions.h"
#include "common/util/TextLocalExt.h"
#include "common/util/TextResource.h"
#include "platform/interface/Interface.h"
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
            size_t Megabytes = __sanitizer_get_current_allocated_bytes() >> 20;

            friend std::ostream& operator<<(std::ostream& out, const Load& load)
            {
                return out << load.Objects << " objects, " << load.Routines << " routines, " << load.Handlers
                           << " handlers, " << load.Megabytes << " MB";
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

            // ---- the forge ----

            static inline const std::string Kind = "MetallRed"; // what his armour is made of

            static bool IsAtQuest()
            {
                const auto& board = CraftController::I;
                return board && board->Initiated && !Interface::IsLocked() &&
                       board->CurrentGameStatus == GameStatus::InProgress;
            }

            // Nothing may be closed beside the board, for that would leave it.
            static void Repeat(ScriptedPlayer& player, const std::string& goal, const std::function<bool()>& isReached,
                               const std::function<void()>& act)
            {
                constexpr int patience = 120;

                for (int turn = 0; !isReached(); ++turn)
                {
                    if (turn == patience)
                    {
                        player.Look("Stuck", 0);
                        throw std::runtime_error("no " + goal);
                    }
                    act();
                    player.Wait(0.5F);
                }
            }

            // A turn of a solution. Whoever talks over the board is heard out before.
            static void Take(ScriptedPlayer& player, const std::string& turn)
            {
                auto& board = *CraftController::I;
                const auto cell = [&](size_t at) {
                    return Cell{static_cast<uint8_t>(turn[at] - '0'), static_cast<uint8_t>(turn[at + 1] - '0')};
                };
                const auto at = cell(0);
                const bool isMove = turn[2] == '>';
                const auto placeOf = [&](const Object& thing) { return thing.GetTransform().Position().XY(); };
                const auto stock = "Stock" + turn.substr(2);
                const auto act = [&]
                {
                    if (!IsAtQuest())
                        TryTap(player, "#Cloud");
                    else if (isMove)
                        player.Drag(board.WorldOf(at), board.WorldOf(cell(3)) - board.WorldOf(at));
                    else if (const auto* tray = board.GetObject().FindBelow(stock);
                             board.ElementsInStock().size() > 1 && !board.IsEnableAddPanel)
                        player.Drag(placeOf(*tray), board.WorldOf(at) - placeOf(*tray));
                    else
                        player.Hold(board.WorldOf(at), 0.1F);
                };
                Repeat(
                    player, "end of the turn " + turn, [&] { return isMove == !board.ElementAt(at); }, act);
                player.Wait(1); // the next one meets a board at rest
            }

            // The quests of the forge one after the other, until the page is open on which armours begin.
            static void LearnToForge(ScriptedPlayer& player)
            {
                constexpr int levelToForge = 7;

                std::string last;
                const auto isNext = [&] { return IsAtQuest() && CraftController::I->Recept->Name != last; };
                while (PlayerModel::I->Character->Level < levelToForge)
                {
                    PlayUntil(player, "next quest", isNext,
                              [&]
                              {
                                  for (const auto* way : {"#Cloud", "#NextQuest", "#Leave", "#StartCraft"})
                                      if (TryTap(player, way))
                                          return;
                              });
                    last = CraftController::I->Recept->Name;
                    AwaitBoard(player, last);
                    player.Wait(2); // it is laid piece by piece
                    for (const auto& turn : SolutionOf(last))
                        Take(player, turn);
                    player.Await("#MainWindow");
                }
                player.Look("Learnt", 5);
            }

            // In the world his assembly slot makes them, in which they wait for him.
            static void OpenElements(ScriptedPlayer& player)
            {
                if (!TryTap(player, "#ElementsTab"))
                    Newcomer::OpenPage(player, "#Delivery");
            }

            static void OrderElements(ScriptedPlayer& player)
            {
                const auto isOrdered = []
                {
                    const auto kind = EnumsExtensions::GetSlotType(EOrderType::Element);
                    return PlayerModel::I->TerraPlayer->Slots.GetFreeSlotsCount(kind) == 0;
                };
                PlayUntil(player, "order", isOrdered,
                          [&]
                          {
                              if (!player.Sees("#Most"))
                                  return TryTap(player, "#" + Kind) ? void() : OpenElements(player);
                              TryTap(player, "#Most");
                              player.Look("Order", 1);
                              TryTap(player, "#Buy");
                          });
            }

            static void FetchElements(ScriptedPlayer& player)
            {
                const int before = CountElements();
                PlayUntil(
                    player, "delivery", [&] { return CountElements() > before; }, [&] { OpenElements(player); });
            }

            static int CountElements() { return PlayerModel::I->Inventory->GetElementForce(Kind)->Quantity; }

            // From the empty board to the furnaces; answers what has come out.
            static std::string ForgeArmor(ScriptedPlayer& player)
            {
                const auto recipe = NameOf(PlayerModel::I->Character->RaceType) + "_Light";
                OpenPage(player, 2);
                player.Tap("#" + recipe);
                player.Tap("#ElementSlot1");
                player.Tap("#" + Kind);
                player.Tap("#PerkSlot1");
                player.Tap("#Add");
                player.Look("Chosen", 1);
                player.Tap("#StartCraft");
                AwaitBoard(player, recipe);
                player.Wait(3);
                player.Look("Begun", 0);
                const auto isFilled = [] {
                    return std::ranges::none_of(Client::Board::AllPlaces(),
                                                [](auto at) { return CraftController::I->CanPlace(at); });
                };
                Repeat(player, "full board", isFilled,
                       [&]
                       {
                           if (TryTap(player, "#TipCloud") || !IsAtQuest())
                               return;
                           for (const auto at : Client::Board::AllPlaces())
                               if (CraftController::I->CanPlace(at))
                                   return player.Hold(CraftController::I->WorldOf(at), 0.1F);
                       });
                player.Look("Filled", 1);
                Repeat(
                    player, "result", [&] { return player.CanTap("#Make"); },
                    [&] { TryTap(player, "#ChestPart") || TryTap(player, "#BackPart"); });
                player.Look("Result", 2);
                player.Tap("#Make");
                player.Tap(TextResource::Melt);
                player.Await("#Melt");
                player.Wait(2);
                const auto id = PreCraftController::I->Armor->_id;
                Melt(player);
                FinishMelting(player);
                return id;
            }

            static void Wear(ScriptedPlayer& player, const std::string& armor)
            {
                OpenMenu(player);
                OpenPage(player, 1);
                player.Tap("#ArmorSlot");
                TapItem(player, armor);
                player.Look("OwnArmor", 1);
                player.Tap("#Wear");
                player.Await("the armour", [&] { return PlayerModel::I->Character->Equipment->Armor->_id == armor; });
                player.Look("Worn", 2);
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
                std::vector<Load> loads;
                for (int day = 1; day <= 3; ++day)
                {
                    AwaitEvening(player, day);
                    loads.emplace_back();
                    std::cout << "evening " << day << ": " << loads.back() << std::endl;
                }
                player.Look("Evening", 2);
                const auto &first = loads.front(), &last = loads.back();
                EXPECT_LT(last.Objects, first.Objects + first.Objects / 5); // people come, and plants grow
                EXPECT_LE(last.Routines, first.Routines + 5);
                EXPECT_LE(last.Handlers, first.Handlers + 2);
                EXPECT_LT(last.Megabytes, first.Megabytes + first.Megabytes / 10);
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

    // He earns the level for it by the quests of the forge, and pays with what the story has left him.
    TEST_P(LongPlayRoadTest, DISABLED_HeForgesAnArmourAndWearsIt)
    {
        ASSERT_TRUE(Play(
            [this](ScriptedPlayer& player)
            {
                Land(player);
                OrderElements(player);
            }));
        clock_.Skip(Times::Hour);
        ASSERT_TRUE(Play(
            [this](ScriptedPlayer& player)
            {
                Begin(player);
                OpenCraft(player);
                LearnToForge(player);
            }));
        clock_.Skip(Times::Hour);
        ASSERT_TRUE(Play(
            [this](ScriptedPlayer& player)
            {
                GoOn(player);
                FetchElements(player);
                OrderElements(player);
            }));
        clock_.Skip(Times::Hour);
        ASSERT_TRUE(Play(
            [this](ScriptedPlayer& player)
            {
                GoOn(player);
                FetchElements(player);
            }));
        ASSERT_TRUE(Play(
            [this](ScriptedPlayer& player)
            {
                Begin(player);
                OpenCraft(player);
                std::cerr << CountElements() << std::endl;
                const auto armor = ForgeArmor(player);
                std::ofstream(Server.Folder() + "/armor") << armor;
            }));
        ASSERT_TRUE(Play(
            [this](ScriptedPlayer& player)
            {
                Begin(player);
                std::string armor;
                std::ifstream(Server.Folder() + "/armor") >> armor;
                Wear(player, armor);
            }));
        clock_.Skip(Times::Hour);
        ASSERT_TRUE(Play(
            [this](ScriptedPlayer& player)
            {
                GoOn(player);
                TakeTerra(player, NextLand());
            }));
        ExpectNoCutClaims();
    }

    WALK(LongPlayRoadTest, Once)
}
