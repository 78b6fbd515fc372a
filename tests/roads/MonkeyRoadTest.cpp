// Somebody who follows no script taps, drags and types at random, while the connection is now and then cut and the
// server killed. Nothing crashes, nothing goes wrong in the log, no screen keeps him, and in the end he owns what the
// server has stored. MONKEY_SEED and MONKEY_STEPS let another one play, for longer.

#include <chrono>
#include <cstdlib>
#include <thread>

#include "ErrorWatch.h"
#include "base/RunSeed.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/craft/session/CraftController.h"
#include "client/tutorial/help/CircleHelperController.h"
#include "client/ui/LocalText.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/abilities/CharacteristicsGroup.h"
#include "common/player/Player.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/heroes/Character.h"
#include "common/player/heroes/PlayerSkill.h"
#include "common/protocol/Serialization.h"
#include "common/util/Util.h"
#include "platform/interface/Interface.h"
#include "platform/interface/TextInput.h"
#include "platform/network/Traffic.h"
#include "platform/scenes/Scenes.h"
#include "roads/BattleRoad.h"
#include "roads/ForgeRoad.h"

namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        // A variable that is set wins, even when it is empty or no number: atoi makes 0 of such
        // text, and MONKEY_STEPS=abc plays no step.
        int Asked(const char* variable, int usual)
        {
            const char* value = std::getenv(variable);
            return value ? std::atoi(value) : usual;
        }

        // His choices all come from random_, so a seed brings back the same row of draws. What
        // they lead to may still differ, since the buttons on the screen at a given moment depend
        // on timing.
        class Monkey
        {
        public:
            Monkey(ScriptedPlayer& player, LocalServer& server) : player_(player), server_(server)
            {
                const int seed = Asked("MONKEY_SEED", static_cast<int>(RunSeed::Value()));
                if (!std::getenv("MONKEY_SEED")) // the server's refusals interest only who hunts with another one
                    AllowError("failed: Operation");
                // Lines that somebody who acts at random may well cause; each is named by a piece
                // of its text. They are allowed wherever a Monkey plays, so a new entry should be
                // narrow.
                for (const auto* words :
                     {"log in first", "Карта не загружена", // he is faster than the login after a loss
                      "no such login", "nobody's code",     // what he types into the fields
                      "cannot be called sooner",            // an attack that he hurries twice
                      "CircleHelper ",                      // what the help shows has slid away or closed meanwhile
                      "No button for",                      // ... or another page of the builder is open
                      "AfterBuy End By Time",               // what he bought money for waits in vain: he spent it
                      "No task for",                        // some places have no goal to be told about
                      "able TransportShip",                 // the ghost's log
                      "Destroy TransportShip"})
                    AllowError(words);
                player_.IsHasty = true;
                random_.Seed(static_cast<uint64_t>(seed));
                // The shared Util::Rnd gets the same seed, so that whatever else draws from it
                // also starts from a known state.
                Util::Rnd.Seed(static_cast<uint64_t>(seed));
            }

            void Play(int steps)
            {
                constexpr auto most = std::chrono::minutes(2); // a busy machine lets him do less
                const auto end = std::chrono::steady_clock::now() + most;
                // Setting MONKEY_STEPS also lifts the time limit, so a long hunt runs to its last
                // step. Without it the clock is looked at before each step, and a step that has
                // begun may overrun the end.
                const bool isHunting = std::getenv("MONKEY_STEPS");
                steps = Asked("MONKEY_STEPS", steps);
                for (int step = 1; step <= steps && (isHunting || std::chrono::steady_clock::now() < end); ++step)
                {
                    // Steps count from 1, so the usual 200 bring trouble twice: the server dies at
                    // step 80 and falls silent at step 160.
                    if (step % 80 == 0)
                        MakeTrouble();
                    AwaitWayOn();
                    Act();
                    player_.Wait(random_.Between(0.1F, 1));
                }
            }

            // He has had enough, and looks for the way out of wherever he is, until nothing is on its way any more.
            void GoHome()
            {
                constexpr auto patience = std::chrono::seconds(120);
                // The lobby, the land, and a battle, which may go on.
                static constexpr std::array home{"#StartButton", "#ShowNews", "#OpenMenu", "#Attack/Strike"};

                // A familiar button is not enough: while a request is unanswered, client and
                // server may still differ, and the comparison that follows would fail.
                const auto isHome = [&]
                {
                    return ServerController::Game->IsConnected() && Network::CountUnanswered() == 0 &&
                           std::ranges::any_of(home, [&](const char* place) { return player_.CanTap(place); });
                };
                for (const auto end = std::chrono::steady_clock::now() + patience; !isHome(); player_.Wait(1))
                {
                    if (std::chrono::steady_clock::now() > end)
                        player_.Await("the way home", isHome);
                    if (!ServerController::Game->IsConnected()) // that takes its time, however fast the game runs
                        std::this_thread::sleep_for(std::chrono::milliseconds(200));
                    // The order matters. Connecting again comes first, for the way home needs a
                    // connection. Where a home button can be tapped he presses nothing and lets
                    // the open answers arrive; elsewhere the ring goes before other buttons, since
                    // it may block them.
                    if (const auto again = LocalText::Get("ConnectAgain"); player_.CanTap(again))
                        player_.Tap(again);
                    else if (std::ranges::none_of(home, [&](const char* place) { return player_.CanTap(place); }) &&
                             !PressRing())
                        LookForWayOut();
                }
            }

        private:
            // The condition itself acts: it counts how often it is asked, and at every hundredth
            // time presses the ring or, without one, the middle of the screen. So a page that
            // waits for a tap but offers no button gets one.
            void AwaitWayOn()
            {
                constexpr int frames = 100;
                int waited = 0;
                player_.Await("something to press",
                              [&]
                              {
                                  if (++waited % frames == 0 && !PressRing())
                                      PressAnywhere();
                                  return !player_.Targets().empty();
                              });
            }

            // All that some pages want.
            void PressAnywhere() { player_.Press(Platform::Interface::Current().Size() / 2); }

            // Of the help: only what it shows can be pressed.
            bool PressRing()
            {
                const auto* ring = Platform::Scenes::FindComponent<CircleHelperController>();
                if (!ring)
                    return false;
                // Corners 0 and 2 lie opposite each other, so half their sum is the centre: (10,
                // 10) and (50, 30) give (30, 20).
                const auto corners = ring->Circle->GetObject().GetComponent<Platform::Rectangle>()->Corners();
                player_.Press((corners[0] + corners[2]) / 2);
                return true;
            }

            void LookForWayOut()
            {
                static constexpr std::array waysOut{"Close", "Back", "Exit", "Leave", "Cancel", "Skip", "No", "Ok"};

                const auto targets = player_.Targets();
                const auto isWayOut = [](const ScriptedPlayer::Target& target)
                {
                    // A word counts wherever it stands in the name, with its capital: Close fits
                    // CloseShortage, and No fits Notes as well.
                    return std::ranges::any_of(waysOut, [&](const char* word)
                                               { return target.Name.rfind(word) != std::string::npos; });
                };
                const auto found = std::ranges::find_if(targets, isWayOut);
                // The first fitting target in the order of the list wins, not the first word. When
                // Next(4) draws 0 he taps any target instead, so that a way out that leads round
                // in a circle does not keep him.
                if (found != targets.end() && random_.Next(4) != 0)
                    Tap(*found);
                else if (!targets.empty())
                    Tap(random_.Pick(targets));
                else
                    PressAnywhere();
            }

            void Act()
            {
                // Without a board, 0 to 99 give 70 parts to taps, 8 to presses, 8 to drags, 3 to
                // holds, 2 to the wheel, 4 to typing, 3 to keys and 2 to idling. With a board,
                // even numbers go to it first: 72 touches the board, 73 is still a press.
                const int dice = random_.Next(100);
                if (CraftController::I && CraftController::I->Initiated && dice % 2 == 0)
                    TouchBoard();
                else if (dice < 70)
                    TapSomething();
                else if (dice < 78)
                    Say("press"), player_.Hold(Anywhere(), 0);
                else if (dice < 86)
                    Say("drag"), player_.Drag(Anywhere(), (Anywhere() - Anywhere()) / 2);
                else if (dice < 89)
                    Say("hold"), player_.Hold(Anywhere(), 1);
                else if (dice < 91)
                    player_.TurnWheel(random_.Between(-3, 3));
                else if (dice < 95)
                    Say("type"), player_.Type(random_.Pick(words_));
                else if (dice < 98)
                    Say("key"), player_.Strike(random_.Pick(keys_));
                else
                    player_.Wait(10);
            }

            // Rather something new.
            void TapSomething()
            {
                const auto targets = player_.Targets();
                if (targets.empty())
                    return;
                // He draws four times and keeps the target whose name was pressed least; on a tie
                // the earlier one stays. Counts of 4, 2, 2 and 0 end at the fourth. The pointer
                // refers into targets, which must therefore live until the tap.
                const auto* chosen = &random_.Pick(targets);
                for (int i = 0; i < 3; ++i)
                    if (const auto& other = random_.Pick(targets); pressed_[other.Name] < pressed_[chosen->Name])
                        chosen = &other;
                Tap(*chosen);
            }

            // Of the craft: its cells are no buttons.
            void TouchBoard()
            {
                const auto cells = Board::AllPlaces();
                const auto place = [&] { return CraftController::I->WorldOf(random_.Pick(cells)); };
                const auto& stocks = CraftController::I->Recept->ElementsList;
                // Pick needs something to pick from, hence the test for an empty list. Without a
                // stock object he starts from a cell.
                const auto* stock = stocks.empty()
                                        ? nullptr
                                        : CraftController::I->GetObject().FindBelow("Stock" + random_.Pick(stocks));
                // He starts at the stock unless Next(3) draws 0, so that elements get onto the
                // board and its cells are dragged about too.
                const auto from = stock && random_.Next(3) != 0 ? stock->GetTransform().Position().XY() : place();
                if (random_.Next(3) == 0)
                    Say("touch a cell"), player_.Hold(from, 0.1F);
                else
                    Say("drag on the board"), player_.Drag(from, place() - from);
            }

            void Tap(const ScriptedPlayer::Target& target)
            {
                Say(target.Name);
                ++pressed_[target.Name];
                player_.Press(target.Place);
                // Now and then a second press follows at once, with no wait between, to try what a
                // double tap sets off.
                if (random_.Next(10) == 0)
                    player_.Press(target.Place);
                // A field that was tapped gets this moment to become active; then he writes into
                // it.
                player_.Wait(0.1F);
                if (Platform::TextInput::Active())
                    player_.Type(random_.Pick(words_));
            }

            void MakeTrouble()
            {
                // exchange flips the flag and returns its old value. It starts as false, so the
                // first trouble is a kill, the second a silence, and so on by turns.
                if (std::exchange(wasSilent_, !wasSilent_))
                {
                    Say("the server is silent");
                    // Held, then let go again, or the silence would outlast this trouble. The
                    // pause of 1 to 20 lies on either side of Patience, which is 8.
                    server_.Hold(true);
                    player_.Wait(random_.Between(1, 20));
                    server_.Hold(false);
                    return;
                }
                Say("the server dies");
                server_.Kill();
                player_.Wait(random_.Between(0, 5));
                // Without the restart GoHome would wait in vain for a connection.
                server_.Start();
            }

            Platform::Vector2 Anywhere()
            {
                const auto size = Platform::Interface::Current().Size();
                return {random_.Between(0, size.X), random_.Between(0, size.Y)};
            }

            // Whoever reads the output of a failed run, even of one that crashed, sees how he got there.
            void Say(const std::string& deed)
            {
                std::printf("monkey %d: %s\n", ++deeds_, deed.c_str());
                std::fflush(stdout);
            }

            ScriptedPlayer& player_;
            LocalServer& server_;
            Random random_;
            std::map<std::string, int> pressed_;
            int deeds_ = 0;
            bool wasSilent_ = false;
            // Texts that strain a field: a number too large for 32 bits, a negative one, letters
            // beyond ASCII, a markup tag, quotes, a lone blank. Veledra is the name that the
            // veterans below are made with.
            std::vector<std::string> words_{"1", "999999999999", "Ёж", "-5", "<color=Main>", "\"'); --",
                                            " ", "Veledra"};
            std::vector<Platform::EKey> keys_{Platform::EKey::Escape, Platform::EKey::Return,
                                              Platform::EKey::Backspace};
        };

        // Changes the piece itself, so hand it copies. What is no armor, or null, fails the cast
        // and stays as it is.
        void Mend(const Ref<BaseEquipment>& piece)
        {
            if (const auto armor = std::dynamic_pointer_cast<BaseArmor>(piece))
                for (const auto& part : armor->ArmorParts)
                    part->IsModulesDamaged = false;
        }

        // But for what each side counts by itself: the time, and the client what a battle does to hero and skill.
        std::string Whole(const Player& whose, const PlayerInventory& held)
        {
            // A deep copy, because the lines below reach through pointers to skill, heroes and
            // armor and would otherwise change the living profile.
            auto player = Serialization::DeepClone(whose);
            player.Currencies.LastLifeAdd = {};
            player.Account.Online = false; // until he leaves, which only the server sees
            player.Account.LastExitGame = {};
            player.Account.LastExitDateTime = {};
            player.Skill->Wins = 0;
            player.Results.TotalGold = 0; // it comes with the next result
            for (const auto& hero : player.Characters)
            {
                Mend(hero->Equipment->Armor);
                for (const auto line : ValuesOf<ECharacteristic>()) // a use may cross the hero whom the server sends
                    if (line != ECharacteristic::None)
                        hero->Characteristics->GetCharacteristic(line).AbiUseCount = 0;
            }
            // const guards the map but not the pieces its pointers lead to, so Mend can change
            // them; that again calls for a copy.
            const auto inventory = Serialization::DeepClone(held);
            for (const auto& [id, piece] : inventory.Equipments)
                Mend(piece);
            return Serialization::ToJsonMin(player, true) + "\n" + Serialization::ToJsonMin(inventory, true);
        }

        // The order is what makes this hold: the server stops first, the client hears its last
        // messages and notices the loss, and then both sides are at rest. Reading the client's
        // model earlier could miss a late change.
        void CompareProfiles(ScriptedPlayer& player, LocalServer& server)
        {
            server.Stop(); // with its farewell the player has heard all that it had to say
            player.AwaitServer([] { return !ServerController::Game->IsConnected(); });
            const auto shown = Whole(*PlayerModel::I->Player, *PlayerModel::I->Inventory);
            // The callback compares and changes nothing, since Whole works on copies.
            server.ChangeProfile(server.IssuedLogin(), [&](Trelvane::Server::Profile& profile)
                                 { EXPECT_EQ(shown, Whole(*profile.Player, *profile.Inventory)); });
        }

        constexpr int Patience = 8; // seconds: else he would play long with a dead server

        class LobbyMonkeyRoadTest : public HeroRoad
        {
        protected:
            LobbyMonkeyRoadTest() { SilenceEnds = Patience; }
        };
        class WorldMonkeyRoadTest : public WorldRoad
        {
        protected:
            WorldMonkeyRoadTest() { SilenceEnds = Patience; }
        };
        class CraftMonkeyRoadTest : public ForgeRoad
        {
        protected:
            CraftMonkeyRoadTest() { SilenceEnds = Patience; }
        };
    }

    TEST_P(LobbyMonkeyRoadTest, PlaysWithTheMenus)
    {
        MakeVeteran("Veledra",
                    [](Player& player, PlayerInventory& inventory)
                    {
                        player.Currencies.SetKeys(5);
                        for (const auto kind : {EWeapon::SonicSword, EWeapon::SonicSword, EWeapon::Goliath})
                            AddWeapon(inventory, kind, ERarety::Rare);
                    });
        ASSERT_TRUE(Play(
            [this](ScriptedPlayer& player)
            {
                OpenLobby(player);
                Monkey monkey(player, Server);
                monkey.Play(200);
                // He has to be home first: with a request still on its way, the two profiles could
                // rightly differ. The other walks end with the same calls.
                monkey.GoHome();
                CompareProfiles(player, Server);
            }));
    }

    TEST_P(WorldMonkeyRoadTest, PlaysWithTheWorld)
    {
        MakeHero(
            [](Trelvane::Server::Profile& profile)
            {
                for (const auto currency : {ECurrency::Gold, ECurrency::Crystal, ECurrency::Life})
                    profile.Player->Currencies.AddMoney(currency, 1000);
            });
        ASSERT_TRUE(PlayInWorld(
            [this](ScriptedPlayer& player)
            {
                Monkey monkey(player, Server);
                monkey.Play(200);
                monkey.GoHome();
                CompareProfiles(player, Server);
            }));
    }

    TEST_P(WorldMonkeyRoadTest, PlaysInBattle)
    {
        MakeHero(
            [](Trelvane::Server::Profile& profile)
            {
                Calm(profile);
                for (const auto currency : {ECurrency::Gold, ECurrency::Crystal, ECurrency::Life})
                    profile.Player->Currencies.AddMoney(currency, 1000);
            });
        ASSERT_TRUE(PlayInWorld(
            [this](ScriptedPlayer& player)
            {
                PutHero(player, FieldCentre());
                Monkey monkey(player, Server);
                monkey.Play(200);
                monkey.GoHome();
                CompareProfiles(player, Server);
            }));
    }

    TEST_P(CraftMonkeyRoadTest, PlaysWithTheCraft)
    {
        // Filled while the veteran is made and read when play begins; both lambdas hold it by
        // reference, so it lives out here.
        std::string recipe;
        MakeVeteran("Veledra",
                    [&](Player& player, PlayerInventory& inventory)
                    {
                        GiveScheme(player, inventory);
                        recipe = NameOf(player.Characters[0]->RaceType) + "_Light";
                        OpenQuests(player, 1, 4);
                        GivePerks(player, {"Add", "Move", "Chronograph", "Hand", "Slot1"});
                        for (const auto* element : {"MetallRed", "MetallBlue", "PlasticBlue", "CrystalYellow"})
                            GiveElements(inventory, element, 100);
                    });
        ASSERT_TRUE(Play(
            [&](ScriptedPlayer& player)
            {
                OpenCraft(player);
                ChooseArmor(player, recipe, {"MetallRed", "MetallBlue"}, {"Add", "Move"});
                player.Tap("#StartCraft");
                // Until the board is there, Act would find no initiated controller and play with
                // whatever else is shown.
                AwaitBoard(player, recipe);
                Monkey monkey(player, Server);
                monkey.Play(200);
                monkey.GoHome();
                CompareProfiles(player, Server);
            }));
    }

    WALK(LobbyMonkeyRoadTest, Once)
    WALK(WorldMonkeyRoadTest, Once)
    WALK(CraftMonkeyRoadTest, Once)
}
