// A developer's tools: who finds them, and that every button of them does its work.

#include <ranges>
#include <set>

#include "ErrorWatch.h"
#include "client/base/citizens/SimulyantProfile.h"
#include "client/base/citizens/SimulyantsSystem.h"
#include "client/battle/units/PersonList.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/dev/DeveloperToggle.h"
#include "client/dev/actions/Routines.h"
#include "client/dev/console/DeveloperUIController.h"
#include "client/dev/scenes/PerfomanceTestController.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/looks/Materials.h"
#include "client/toolkit/looks/Sprites.h"
#include "client/ui/LocalText.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/world/UIPlayController.h"
#include "common/equipment/abilities/CharacteristicsGroup.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/heroes/Character.h"
#include "common/player/progress/LeagueData.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/EServerCommand.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/tasks/ETask.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/buildings/Building.h"
#include "common/texts/TextLocalExt.h"
#include "platform/interface/Button.h"
#include "platform/scenes/Scenes.h"
#include "platform/time/Clock.h"
#include "platform/time/FrameLoop.h"
#include "platform/video/VideoPlayer.h"
#include "roads/BattleRoad.h"
#include "roads/ConsoleRoad.h"
#include "server/Profile.h"
#include "server/maps/Maps.h"

namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        // Few copies of each, for a moment: what matters here is that rows come, and that the server takes them.
        void MeasureTemplates(ScriptedPlayer& player)
        {
            auto& test = *Scenes::FindComponent<PerfomanceTestController>(true);
            // Written before the tap, so that the run it starts already finds the small count and
            // the short times.
            test.TestObjectsCount = 2;
            test.TestTime = test.PauseTime = 0.1F;
            player.Tap("Performance");
            // The wait ends once N has reached 4. The condition reads the component itself, so the
            // test scene must stay open until then.
            player.Await("three rows", [&test] { return test.N > 3; });
            player.Look("Performance", 0);
        }
    }

    // Adds nothing to ConsoleRoad: it gives the cases below a suite of their own, and
    // ConsoleGroupRoadTest a base with the same helpers.
    class ConsoleRoadTest : public ConsoleRoad
    {
    };

    namespace
    {
        // Returns links instead of bare pointers, because the list is walked while its buttons are
        // being clicked, and a click may destroy some of them. Whoever walks it tests each link
        // before use.
        std::vector<Link<ConsoleButton>> ButtonsOf(const Object& column)
        {
            const auto buttons = column.GetComponentsBelow<ConsoleButton>();
            return {buttons.begin(), buttons.end()};
        }

        // Presses the buttons of a group, and those of the columns that they open. Of long lists, which are made of
        // tables, a few are enough.
        class Finger
        {
        public:
            explicit Finger(ScriptedPlayer& player) : player_(player) {}

            void PressAll(const std::vector<Link<ConsoleButton>>& buttons, const std::string& path)
            {
                constexpr size_t enough = 40;

                // Up to 40 buttons are all pressed. Of more, five or six are, spread over the
                // list: 100 give a step of 20 and the indices 0, 20, 40, 60 and 80, while 41 give
                // a step of 8 and the indices 0, 8, 16, 24, 32 and 40. The step cannot become 0,
                // as it is divided only above 40.
                const size_t step = buttons.size() > enough ? buttons.size() / 5 : 1;
                for (size_t i = 0; i < buttons.size(); i += step)
                    if (buttons[i])
                        Press(*buttons[i], path);
            }

            // Clicks one button, puts the game back into a state in which the next one can be
            // pressed, and then does the same with every button of the columns that the click has
            // opened. PressAll and Press call each other; the descent ends at buttons that open no
            // column.
            void Press(ConsoleButton& button, const std::string& path)
            {
                // A copy, since the label is read again after the click, when the button's text
                // may have changed.
                const std::string label = button.GetComponentBelow<Text>(true)->Content;
                // The path grows with each level, as in "Console / Герой / Stats", so a message
                // tells the way to a button and not only its label.
                const auto name = path + " / " + label;
                // "X" is compared as a whole, while the two lists hold beginnings. As a beginning
                // it would leave out every label that starts with that letter.
                if (label == "X" || IsLeftOut(label) || HasItsOwnRoad(label))
                    return;
                // Nested presses each add a trace of their own, so a failure deep in the columns
                // is reported with all the buttons that led there.
                SCOPED_TRACE(name);
                fmt::print("press {}\n", name);
                // Taken before the click, to tell afterwards which columns are new. These pointers
                // are only compared, never followed, because the click may destroy what they point
                // to.
                const auto before = Columns();
                button.Button->Click();
                player_.Wait(0.1F);
                // "Скрыть все UI" does not come this far, as HasItsOwnRoad leaves it out; this is
                // for other labels with the same beginning.
                if (label.starts_with("Скрыть")) // all buttons but those of the console: they come back
                    button.Button->Click();
                // From here on, whatever the button may have changed for the whole game is set
                // back before any further button is pressed, so that one tool does not disturb the
                // next.
                Clock::SetScale(1);
                MainConstants::NoReverse = false; // the next attack would complain
                if (PlayerModel::IsTutorial())    // a step of it was chosen
                    PlayerModel::SetTutorialStep(ETutorialStep::Finish);
                if (!UIController::IsInGame()) // a prize or a page hides the world
                {
                    // The world has to be back before the new columns are searched, for their
                    // buttons are pressed in it too. Each nested press repeats this check, so the
                    // way back never has to undo more than one click.
                    UIController::I->SwitchScreen(EScreen::OuterUI, false, ESubScreen::OuterNormal, false);
                    UIController::I->EnableGame3d();
                    player_.Wait(0.5F);
                }
                // A column that was not there before the click belongs to this button. Columns()
                // returns a list of its own, so the nested presses may open and destroy columns
                // while this loop runs.
                for (auto* column : Columns())
                    if (std::ranges::find(before, column) == before.end())
                    {
                        // One of the column's own buttons may close it. The link shows that
                        // afterwards, and then there is nothing left to destroy.
                        const Link<Object> open = column;
                        PressAll(ButtonsOf(*column), name);
                        if (open)
                            open->DestroyNow();
                    }
            }

        private:
            static std::vector<Object*> Columns()
            {
                std::vector<Object*> columns;
                // An object that is already destroyed can still be among the children; counted in,
                // it would be taken for an open column.
                for (const auto& column : DeveloperUIController::I->DevButtonsDop->Content->GetObject().Children())
                    if (!column->IsDestroyed())
                        columns.push_back(&*column);
                return columns;
            }

            static bool IsAny(const std::set<std::string>& labels, std::string_view label)
            {
                // Compares beginnings, so one entry can cover several buttons: "Load map" also
                // leaves out "Load map =>". A space at the end, as in "Map ", narrows it to labels
                // where the word ends there.
                return std::ranges::any_of(labels, [label](const auto& start) { return label.starts_with(start); });
            }

            // What ends the game, takes the map away or forgets who plays.
            static bool IsLeftOut(const std::string& label)
            {
                return IsAny({"Sandbox (", "Tutorial (", "PlayerPrefsDeleteAll", "Удалить логин/пароль"}, label);
            }

            // What leads somewhere has a road of its own, on and back.
            static bool HasItsOwnRoad(const std::string& label)
            {
                // A label added here is no longer pressed by the groups' tests, nor is anything in
                // the column it would open. Where such a button should still be tried, a test has
                // to press it by name, as WhoeverIsHurtOrSentAwayComesBack does with "Suicide" and
                // "Lobby".
                return IsAny(
                    {
                        "+30 подключений", "Defeat cam test", "Drop terra",        "Host ",         "Load all terras",
                        "Load map",        "Lobby",           "Lose terra",        "Map ",          "New player",
                        "Suicide",         "Test scene",      "TutorialFinish",    "К сундуку",     "Паззлы",
                        "Пробежать тутор", "Прогнать титана", "Редактор рецептов", "Скрыть все UI", "Тест ЮИ Крафта",
                    },
                    label);
            }

            // Only referred to, so a Finger may not outlive the player it was made for.
            ScriptedPlayer& player_;
        };
    }

    TEST_P(ConsoleRoadTest, ADeveloperHasAConsole)
    {
        MakeHero();
        MakeDeveloper();
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                OpenConsole(player);
                player.Look("Console");
                player.Tap("Герой");
                player.Tap("Здания");
                player.Look("Groups");
                const auto* unknown = "nobody knows what this command did";
                // Announced before the press, because Press waits a moment after each click and
                // the server's answer may arrive within that time. The same words are then awaited
                // on the screen.
                ExpectError(unknown);
                Press(player, {"Ресурсы", "Запустить входную награду"});
                player.Await(unknown);
                player.Look("Answered");
                player.Tap("DEV");
                player.AwaitGone("#Groups");
            }));
    }

    TEST_P(ConsoleRoadTest, TheTestScenesOpenAndCanBeLeft)
    {
        MakeHero();
        MakeDeveloper();
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                // Has to precede the opening of the scene, since the complaints may come while it
                // is being set up.
                for (const auto* words : {"No terra under Crystall", "No tree ", "Default init"})
                    AllowError(words); // what stands there is on no map
                PressAndClose(player, {"Админ", "Прочее", "Test scene"});
                player.Tap("Armours");
                player.Tap("Основные оружия");
                player.Wait(2);
                player.Look("Armour");
                player.Drag("#ArmourDeeds", {0, 300});
                player.Tap("Видео");
                player.Look("Film", 2);
                const auto& film = *Scenes::FindComponent<VideoPlayer>(false);
                // Playing alone is not enough: the film also needs a RawImage on its own object.
                EXPECT_TRUE(film.IsPlaying() && film.GetComponent<RawImage>());
                player.Drag("#ArmourDeeds", {0, 300});
                // "Одно оружие" comes first and last, so the single weapon is also chosen again
                // after the other deeds have changed the scene.
                for (const auto* deed : {"Одно оружие", "Руки в стороны", "Детализация", "Боссы", "Одно оружие"})
                    player.Tap(deed);
                player.Look("Bosses");
                player.Tap("Land");
                player.Tap("Показать слои");
                player.Look("Land", 3);
                EXPECT_FALSE(player.Sees("Основные оружия")) << "each bench has its own buttons";
                player.Tap("Показать точки спауна");
                player.Look("Spawns");
                // The spawn points are checked by what they bring: after the tap there must be
                // enemies in the list, not just marks on the ground.
                EXPECT_FALSE(PersonList::I().Enemies().empty());
                player.Tap("A new map");
                player.Write("#Width", "3");
                player.Write("#Height", "3");
                player.Tap("#Generate");
                player.Look("NewMap", 3);
                player.Tap("Crowds");
                player.Tap("#Images");
                player.Tap("#Sprites");
                // The map generated on the previous bench still exists, so changing the bench has
                // to switch off its root.
                EXPECT_FALSE(GlobalMapGenerator2::I->TerraRoot->IsActive()) << "the new map is out of the way";
                player.Look("Crowds");
                for (const auto* bench : {"Sector", "Contacts", "Wave", "Mobs"})
                {
                    player.Tap(bench);
                    player.Look(bench);
                }
                // Must run before the scene is left, because the component it looks for and the
                // "Performance" button are used there.
                MeasureTemplates(player);
                player.Tap("<= Trelvane");
                EnterWorld(player);
                // Checked only now, after the way into the test scene and back, when a change of
                // scenes could have taken them along.
                EXPECT_TRUE(Sprites::I && Materials::I) << "they live as long as the game";
            }));
    }

    // In the league window's test mode he may be of any level, and no step costs anything.
    TEST_P(ConsoleRoadTest, AHeroOfAnyLeagueIsTriedOut)
    {
        // Being constexpr, it can be used in the lambda below, which captures nothing.
        constexpr int levels = 24;
        MakeHero();
        MakeDeveloper();
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                // Read before the window opens. The expected level is relative, this one plus 24,
                // so the test does not depend on the level MakeHero gives.
                const int before = PlayerModel::I->Character->Level;
                PressAndClose(player, {"Герой", "Respek admin"});
                player.Look("TestMode");
                for (int i = 0; i < levels; ++i)
                    player.Tap("#HigherLevel");
                // One tap is later checked as a step of 1000 below the greatest number of
                // citizens.
                player.Tap("#FewerCitizens");
                for (int i = 0; i < 3; ++i)
                    player.Tap("#Speed/Raise"); // the line of his class
                player.Look("TestHero");
                player.Tap("#SaveLeague");
                // Saving is answered later, so the new level is awaited in the player's model
                // instead of being read right after the tap.
                player.Await("the new hero", [&] { return PlayerModel::I->Character->Level == before + levels; });
                player.AwaitGone("#SaveLeague");
                player.Look("BackInTheWorld");
            }));
        // Looks at the server's profile after the game has ended: the client showing the new hero
        // would not prove that the server has kept him. The three raises of the speed appear here
        // as 3 percent.
        Arrange(
            [](const Trelvane::Server::Profile& profile)
            {
                EXPECT_EQ(profile.Player->Results.TotalCitizensCount, LeagueData::MaxCitizensCount - 1000);
                EXPECT_EQ(profile.Player->Characters.at(0)->Characteristics->Speed.Percent, 3);
            });
    }

    // What the groups' road leaves out because it leads away.
    TEST_P(ConsoleRoadTest, WhatLeadsAwayLeadsBackToo)
    {
        MakeHero();
        MakeDeveloper();
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                OpenConsole(player);
                // The console is hidden with everything else, yet it is not closed: after Escape
                // its groups are back, and the next Press needs no OpenConsole.
                Press(player, {"Для видео", "Скрыть все UI"});
                player.AwaitGone("#Groups");
                player.Look("Hidden");
                player.Strike(EKey::Escape);
                player.Await("#Groups");

                auto& hero = *PlayerModel::I->Character;
                // Changed in the client's model only. The value is compared again once "Stats" has
                // been opened and pressed a second time.
                hero.Level = 20; // above the statistics' table
                Press(player, {"Герой", "Stats"});
                player.Tap("DEV");
                player.Look("Stats");
                player.Tap("DEV");
                // A path of one label is enough, because the column with "Stats" was left open
                // when "DEV" hid the console.
                Press(player, {"Stats"});
                EXPECT_EQ(hero.Level, 20) << "nothing was edited";

                Press(player, {"Здания", "Build all"});
                player.Tap("DEV");
                player.Look("BuildAll");
                player.Tap("DEV");
                // The space belongs to the label's beginning; without it, any longer word that
                // starts with "Map" would match as well.
                Press(player, {"Админ", "Map "});
                player.Await("the hero menu", [] { return UIController::I->ActiveUI() == EScreen::InnerUI; });
                player.Tap("DEV");
                player.Look("Map", 3);
            }));
    }

    TEST_P(ConsoleRoadTest, ADeveloperJumpsToAnotherLand)
    {
        MakeHero();
        MakeDeveloper();
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                OpenConsole(player);
                // Opens the column of lands once; the loop then presses only the name of a land in
                // it.
                Press(player, {"Земли", "Load map =>"});
                for (const auto land : {ELocation::L5Edem, ELocation::S5Boss})
                {
                    // The buttons bear the localized names, so the label is taken from the same
                    // texts and not written out here.
                    Press(player, {TextLocalExt::Name(land)});
                    // The console closes. A tap on "DEV" may come when any touch starts the land.
                    Scenes::FindComponent<DeveloperToggle>(false)->OnShowHideDevButtonsClick();
                    EnterWorld(player);
                    // This is the client's side, the land that was really built; the server's side
                    // is checked after the game.
                    EXPECT_EQ(GlobalMapGenerator2::Model->Location, land);
                    player.Look(NameOf(land));
                    // Opens the console again for the next land, since it was closed before
                    // entering this one.
                    player.Tap("DEV");
                }
            }));
        // Compares with the last land of the loop, so a change of their order has to be made here
        // too.
        Arrange([](auto& profile) { EXPECT_EQ(profile.Map->Peek()->Location, ELocation::S5Boss); });
    }

    TEST_P(ConsoleRoadTest, CrystallitesTellADeveloperHowTheyHeal)
    {
        MakeHero(
            [](auto& profile)
            {
                Calm(profile);
                profile.Player->Bonuses.BonusDop = {{.Id = EBonus::Crystals2, .Now = 1, .Time = Times::Now}};
                // Leaves the laser damaged, so that there is something to heal and its HP can rise
                // below.
                AddBuilding(profile, EBuilding::DLaser, 0, -8).HP = 0.2F;
            });
        MakeDeveloper();
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                // Taking the front without a test is allowed because the profile above was given
                // exactly this building.
                const auto laser = PlayerModel::I->GetBuildings(EBuilding::DLaser).front();
                const auto place = ServerComponentsExt::GetPosition(*laser);
                PutHero(player, place + Vector3{3, 0, -3});
                // Behind him, whoever heals it on its far side would be below the picture.
                CameraSystem::I->RotateImmidiate(Quaternion::Look(place - Hero()).Angles().Y);
                PressAndClose(player, {"Информация", "Debug replicas"});
                // The line contains a time that the test cannot know beforehand, so it is asked
                // for with each value that may stand there.
                const auto isTold = [&player](int time) { return player.Sees(LocalText::Get("BaseHeals", 5, time)); };
                // The range excludes its end: times from 1 to 10 are tried at every check, and one
                // match is enough.
                AwaitLong(player, "its line", 5, // the first one may have come before the console was open
                          [&] { return std::ranges::any_of(std::views::iota(1, 11), isTold); });
                player.Look("Heals");
                // The HP is read when this wait begins, not when the laser was found, so healing
                // done earlier does not count.
                player.Await("its work", [&, before = laser->HP] { return laser->HP > before; });
            }));
    }

    TEST_P(ConsoleRoadTest, TheTitansTasksAreHurriedThrough)
    {
        MakeHero(
            [](auto& profile)
            {
                Calm(profile);
                const auto other = MakeRef<Daylik>(ETask::KillMobs, EDuration::Main); // he is busy with it
                other->Giver = EMob::GeneralArgus;
                other->Tasks.resize(1);
                other->Tasks.front().Type = ToNumber(EMob::BugWarrior);
                other->Tasks.front().Count = 5;
                // Goes into the map's holding before the game starts, so the titan's task has to
                // find its place beside one that is already there.
                profile.Map->EditHolding().Dayliks->Dayliks.push_back(other);
            });
        MakeDeveloper();
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                PressAndClose(player, {"Операции", "Прогнать титана"});
                player.Await("the titan's task",
                             [] { return PlayerModel::I->TerraPlayer->Dayliks->GetDaylik(ETask::Titan) != nullptr; });
                // The condition also acts: each time it is asked, it closes whatever lies over the
                // world. That may be needed more than once, as the list can open after the first
                // check.
                player.Await("the ship",
                             []
                             {
                                 // The new quest's list opens by itself, and the ship waits behind it.
                                 if (UIController::I->SubScreen() != ESubScreen::OuterNormal)
                                     UIPlayController::I->CloseCurrentUI();
                                 const auto ships = PlayerModel::I->GetBuildings(EBuilding::TransportShip);
                                 // The emptiness is tested first, because until the ship arrives
                                 // there is no front to look at.
                                 return !ships.empty() && ships.front()->IsSpecOn();
                             });
                player.Look("Titan", 7);
            }));
    }

    // What else the groups' road leaves out: he is hurt or sent away, and comes back.
    TEST_P(ConsoleRoadTest, WhoeverIsHurtOrSentAwayComesBack)
    {
        MakeHero(
            [](auto& profile)
            {
                Calm(profile);
                // Makes sure that there are lives to spend when "#Life" is tapped after the
                // suicide.
                profile.Player->Currencies.AddMoney(ECurrency::Life, 3);
                std::erase_if(profile.Player->Bonuses.Bonuses,
                              [](const auto& bonus) { return bonus.Id == EBonus::HealBox; });
            });
        MakeDeveloper();
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                PressAndClose(player, {"Герой", "Suicide"});
                player.Await("#Essence");
                player.Look("Suicide", 3);
                player.Tap("#Life");
                player.AwaitGone("#Essence");
                player.Wait(3);
                PressAndClose(player, {"Админ", "Прочее", "Defeat cam test"});
                player.Look("DefeatCamera", 3);
                // While everything is blocked, the next tap on "DEV" would not get through.
                player.Await("the controls", [] { return !Dock::I->BlockAll(); });

                // Looks the terra up anew at every call, so the waits below see the owner change
                // and not a value from before the press.
                const auto owner = []
                { return ServerComponentsExt::GetTerra(PlayerLinks::PlayerMapPos())->Data->Owner; };
                PressAndClose(player, {"Земли", "Lose terra"});
                // A terra without an owner has an empty name there.
                player.Await("the loss of his land", [&] { return owner().empty(); });
                // Has to happen between the loss and the capture, while the land is nobody's. The
                // citizens are told directly, so the test need not wait until they decide to walk
                // by themselves.
                for (int walk = 0; walk < 10; ++walk) // citizens go on looking for a capsule
                    for (const auto& citizen : SimulyantsSystem::I->Simulyants)
                        citizen->GotoNearCapsule();
                PressAndClose(player, {"Земли", "Capture terra"});
                // The steps after this one go on with the land in his hands again, as it was at
                // the start.
                player.Await("his land", [&] { return owner() == PlayerModel::Id(); });
                PressAndClose(player, {"Земли", "Load all terras"});
                player.Look("AllTerras", 5);
                PressAndClose(player, {"Админ", "+30 подключений"});
                player.Wait(4);

                PressAndClose(player, {"Оборудование", "Loot generator"});
                player.Write("#Razmah", "3");
                player.Look("LootGenerator");
                player.Tap("Generate");
                // The same button opens the window and closes it, so the path is pressed a second
                // time to be rid of it.
                PressAndClose(player, {"Оборудование", "Loot generator"});
                player.AwaitGone("#Razmah");

                PressAndClose(player, {"Крафт", "Редактор рецептов"});
                player.Tap("Menu");
                player.Await("the hero menu", [] { return UIController::I->ActiveUI() == EScreen::InnerUI; });
                // Comes last because it leads out of the world in which the other steps take
                // place.
                PressAndClose(player, {"Админ", "Lobby"});
                player.Await("the lobby", [] { return UIController::I->ActiveUI() == EScreen::LobbyUI; });
                player.Look("Lobby", 2);
            }));
    }

    // Up to the sword; the way on is the developer's.
    TEST_P(ConsoleRoadTest, TheTutorialPlaysItself)
    {
        MakeHero();
        MakeDeveloper();
        Arrange(
            [](Trelvane::Server::Profile& profile)
            {
                // The hero gets a new start: his current terra is cleared before the map of the
                // landing is made, and the tutorial is set to an early step.
                profile.Player->CurrentTerra.clear();
                // A failure here leaves only this lambda, before the step is set.
                ASSERT_FALSE(MakeMap(profile, ELocation::T1Landing, ETask::None));
                profile.Player->Tutorial.TutorialStep = ETutorialStep::T02CreateHero;
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                AllowError("force enable Armor");
                AllowError("Try open Mission dialog"); // the captain has nothing more to say
                // Only sets the tutorial going; it plays on frame by frame during the waits that
                // follow.
                FrameLoop::Hub().Run(Console::RunTutor());
                AwaitLong(player, "the board", 20, [] { return UIController::I->ActiveUI() == EScreen::CraftUI; });
                player.Look("Board", 20);
                AwaitLong(player, "the sword", 20,
                          [] { return PlayerModel::TutorialStep() >= ETutorialStep::T07OpenWay; });
                player.Look("Sword");
            }));
    }

    TEST_P(ConsoleRoadTest, NobodyElseFindsIt)
    {
        MakeHero();
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                ExpectError("no rights of a developer");
                WriteTheCode(player);
                // An absence cannot be awaited, so the button is given a second in which it could
                // wrongly appear.
                player.Wait(1);
                EXPECT_FALSE(player.Sees("DEV"));

                // Brings the button without the rights, so that the refusal on the tap itself is
                // tried as well.
                DeveloperToggle::InitDev(); // as when a test environment was chosen before
                player.Tap("DEV");
                player.Await(DeveloperToggle::NoRights);
                EXPECT_FALSE(player.Sees("#Groups"));
                for (const auto tool : {EScreen::CraftPreloaderUI, EScreen::CraftEditorUI})
                {
                    // Goes past the console and straight to the tool's screen: without rights he
                    // must end in the hero menu from there too.
                    UIController::I->SwitchScreen(tool, false, ESubScreen::None, false);
                    player.Await("the hero menu", [] { return UIController::I->ActiveUI() == EScreen::InnerUI; });
                }
            }));
    }

    // Every button of the groups from one up to another; together they would take too long.
    class ConsoleGroupRoadTest : public ConsoleRoadTest
    {
    protected:
        // The first group is included, the end is not. Both are whole labels, unlike the
        // beginnings that ConsoleRoad::Press takes.
        void PressGroups(const std::string& first, const std::string& end);
    };

    void ConsoleGroupRoadTest::PressGroups(const std::string& first, const std::string& end)
    {
        MakeHero();
        MakeDeveloper();
        ASSERT_TRUE(PlayInWorld(
            [&](ScriptedPlayer& player)
            {
                // What this server refuses, what cannot be done here and now, and what the tools themselves report.
                for (const auto* words : {"nobody knows what",
                                          "there is one database",
                                          "everything is stored",
                                          "the server writes its log",
                                          "ratings are counted",
                                          "does not flood",
                                          "this is not the player's land",
                                          "it cannot be worn there",
                                          "this day has its report",
                                          "no operation is open",
                                          "no boss",
                                          "no place for another boss",
                                          "there is nothing to upgrade",
                                          "there are no buildings",
                                          "there is no room",
                                          "this terra holds no more buildings",
                                          "this attack has not begun",
                                          "Enable ",
                                          "Disable ",
                                          "Destroy "})
                    AllowError(words);
                OpenConsole(player);
                DeveloperUIController::Cmd(Common::EServerCommand::DaylikAdd); // else one may come later or not at all
                // The groups stand in DevButtons and the columns they open in DevButtonsDop, so
                // this list stays the same while the finger opens and destroys columns.
                const auto groups = ButtonsOf(*DeveloperUIController::I->DevButtons);
                const auto nameOf = [](const Link<ConsoleButton>& group)
                { return group->GetComponentBelow<Text>(true)->Content; };
                auto group = std::ranges::find(groups, first, nameOf);
                // A renamed first group would otherwise leave the loop without a single press, and
                // the test would pass.
                ASSERT_NE(group, groups.end());
                Finger finger(player);
                // An end that matches no group lets the loop run on to the last one, so a renamed
                // end means groups pressed twice, not groups left out.
                for (; group != groups.end() && nameOf(*group) != end; ++group)
                    finger.Press(**group, "Console");
            }));
    }

    TEST_P(ConsoleGroupRoadTest, FromThePersonalToTheHero)
    {
        PressGroups("Велдор", "Оборудование");
    }

    TEST_P(ConsoleGroupRoadTest, FromEquipmentToBuildings)
    {
        // Starts with the group at which the previous test stops. The ranges have to keep meeting
        // like this; a group added between two borders is then pressed without any change here.
        PressGroups("Оборудование", "Персонажи");
    }

    TEST_P(ConsoleGroupRoadTest, FromPeopleToTheCraft)
    {
        PressGroups("Персонажи", "");
    }

    // The group suite inherits the fixture but not its cases, so each of the two needs a line of
    // its own.
    WALK(ConsoleRoadTest, Once)
    WALK(ConsoleGroupRoadTest, Once)
}
