// Buttons of the console that lead somewhere, and the way on or back from there.

#include "client/battle/hits/animation/CombatHumanoidAnimation.h"
#include "client/battle/units/Person.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/craft/session/CraftController.h"
#include "client/quests/NotificationController.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/ui/LocalText.h"
#include "client/ui/UIController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/Player.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/EScreen.h"
#include "common/quests/goals/ECodex.h"
#include "common/terra/BaseTerra.h"
#include "common/texts/Info.h"
#include "common/texts/InfoTexts.h"
#include "common/texts/TextLocalExt.h"
#include "roads/BattleRoad.h"
#include "roads/ConsoleRoad.h"
#include "server/Profile.h"

namespace Trelvane::Roads
{
    using namespace Client;

    // Each test makes a hero and a developer before its script goes to PlayInWorld. ASSERT_TRUE
    // around the play ends a test whose script failed, so no later check runs on a half-played
    // world.
    class ConsoleWaysRoadTest : public ConsoleRoad
    {
    protected:
        // Asks the UI controller anew on each call, so it can serve as the condition of an Await.
        static bool IsOn(EScreen screen) { return UIController::I->ActiveUI() == screen; }
    };

    TEST_P(ConsoleWaysRoadTest, AnotherLanguageAndTheTutorialComeAndGo)
    {
        MakeHero();
        MakeDeveloper();
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                OpenConsole(player);
                Press(player, {"Велдор", "Zh"}); // nobody has translated it yet
                // The notice goes up before the language changes. Finding its Russian name further
                // down therefore shows that a window already open is written anew.
                UIPlayController::I->Notification->Show(ECodex::TutorBoss);
                player.Look("Chinese");
                // Zh was pressed, yet the path has to be the English one: a language without texts
                // falls back to Texts/En/.
                EXPECT_EQ(TextLocalExt::TextPath, "Texts/En/");
                // Only the last word of the way is needed, as the console still shows the
                // languages that "Велдор" led to.
                Press(player, {"Ru"});
                EXPECT_EQ(TextLocalExt::TextPath, "Texts/Ru/");
                player.Look("Russian");
                EXPECT_TRUE(player.Sees(TextLocalExt::LoadInfo(ECodex::TutorBoss).Name)) << "open notices speak it too";
                player.Tap("DEV");

                // One button goes both ways: this press sends the tutorial to T01Start, and the
                // next one sends it on to Finish.
                PressAndClose(player, {"Задачи", "TutorialFinish"});
                player.Look("TutorialAgain");
                EXPECT_EQ(PlayerModel::TutorialStep(), ETutorialStep::T01Start);
                PressAndClose(player, {"TutorialFinish"}); // it keeps its old words
                player.Look("TutorialOver");
                EXPECT_EQ(PlayerModel::TutorialStep(), ETutorialStep::Finish);

                PressAndClose(player, {"Анимация", "Смерть"});
                player.Look("PlayedDead", 2);
                // The walk that follows proves he is up again, so he gets four seconds to rise
                // first.
                player.Wait(4);
                player.Look("UpAgain");
                WalkTo(player, Home() + Vector3{8, 0, 0});
            }));
    }

    TEST_P(ConsoleWaysRoadTest, TheRecipeFormAndTheCraftsOpen)
    {
        MakeHero([](auto& profile) { profile.Player->Characters.at(0)->Level = 10; }); // the next recipes wait for him
        MakeDeveloper();
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                // Counted before the form is opened. The wait below looks for a larger number, so
                // it needn't know what the new recipe is called.
                const auto open = PlayerModel::I->Player->QuestReciepts.size();
                PressAndClose(player, {"Крафт", "Задать рецепта"});
                player.Look("Form", 3);
                player.Tap("Записать рецепт.");
                player.Await("a recipe", [open] { return PlayerModel::I->Player->QuestReciepts.size() > open; });
                player.Look("Written", 3);
                player.Tap("Закрыть");

                PressAndClose(player, {"Тест ЮИ Крафта Оружия"});
                // This message comes and goes by itself: it has to be seen first and then be gone
                // before the way out is tapped.
                player.Await(LocalText::Get("WeaponNothing"));
                player.Look("WeaponCraft");
                player.AwaitGone(LocalText::Get("WeaponNothing"));
                player.Tap("Выйти");
                player.Look("BackFromWeapons", 5);
            }));
    }

    TEST_P(ConsoleWaysRoadTest, APuzzleIsPlayedFromTheLand)
    {
        MakeHero();
        MakeDeveloper();
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                PressAndClose(player, {"Крафт", "Паззлы", "Пазл 1"});
                // The controller is null until the board's scene has made it, so the pointer is
                // asked before Initiated.
                player.Await("the board", [] { return CraftController::I && CraftController::I->Initiated; });
                player.Look("Puzzle", 5);
                player.Tap("#BarBack");
                // The reward is part of the button's words. It is 0 because the script leaves
                // without having placed anything.
                player.Tap("Выйти и получить 0 опыта");
                player.Look("Left", 5);
            }));
    }

    // The device's own account is known there too: all of them are one server here.
    TEST_P(ConsoleWaysRoadTest, AnotherServerIsChosen)
    {
        MakeHero();
        MakeDeveloper();
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                OpenConsole(player);
                Press(player, {"Админ", "Host ", "LocalHost"});
                player.Look("Host", 3);
                player.Tap("#Again"); // over the console
                // Game is read afresh at each poll, so a client that was exchanged on the way is
                // noticed.
                player.Await("the connection", [] { return ServerController::Game->IsConnected(); });
                player.Tap("DEV");
                player.Look("Connected", 10);
                // Being connected doesn't tell to whom, so the chosen host is checked on its own.
                EXPECT_EQ(ServerController::I->ServerHost, EServerHosts::LocalHost);
            }));
    }

    TEST_P(ConsoleWaysRoadTest, ANewPlayerBegins)
    {
        MakeHero();
        MakeDeveloper();
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                PressAndClose(player, {"Админ", "Прочее", "New player"});
                // The screen and the profile are awaited one after the other, since the lobby
                // alone doesn't show whose profile is loaded.
                player.Await("the lobby", [] { return IsOn(EScreen::LobbyUI); });
                player.Await("his profile", [] { return PlayerModel::I->Player->Characters.empty(); });
                player.Look("NewPlayer", 2);
                player.Tap("#StartButton");
                player.Look("GoesOn", 5);
            }));
        // The hero's player and the new one: the button adds a player and leaves the old one in
        // place.
        EXPECT_EQ(Server.CountPlayers(), 2);
        // A second start on the same server. It is Play and not PlayInWorld, for this player has
        // no character to enter the world with.
        ASSERT_TRUE(Play(
            [](ScriptedPlayer& player)
            {
                player.Await("the profile", [] { return PlayerModel::IsPlayer; });
                // The hero's player has a character. An empty list thus means that the device came
                // back as the new player.
                EXPECT_TRUE(PlayerModel::I->Player->Characters.empty());
                player.Look("Restarted", 20);
            }));
    }

    TEST_P(ConsoleWaysRoadTest, ACellIsDropped)
    {
        MakeHero([](auto& profile) { Calm(profile); });
        MakeDeveloper();
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                PutHero(player, Home() + Vector3{30, 0, 0});
                // Read while he still stands on the cell; after the next PutHero it would name
                // another one.
                const auto cell = PlayerLinks::PlayerMapPos();
                PressAndClose(player, {"Земли", "Drop terra"});
                player.Look("Dropped", 4);
                PutHero(player, Home() + Vector3{8, 0, 0}); // it waits until he has left
                // The land is looked up by its coordinates at every poll, and null is the sign
                // that the cell has gone.
                AwaitLong(player, "its fall", 3,
                          [&] { return !GlobalMapGenerator2::I->GetTerraByCooOrNull(cell.X, cell.Y); });
                player.Look("Fallen");
            }));
    }

    TEST_P(ConsoleWaysRoadTest, TheFirstLandingIsOneTapAway)
    {
        MakeHero();
        MakeDeveloper();
        ASSERT_TRUE(PlayInWorld(
            [](Newcomer& player)
            {
                PressAndClose(player, {"Задачи", "К сундуку"});
                // PlayInWorld has brought the player in once already, but this button leads out to
                // a fresh landing, so the world is entered again.
                EnterWorld(player);
                player.Look("FirstLanding", 4);
                // Follows the guide step by step until the tutorial is far enough. The comparison
                // is >= because a step may be passed between two polls.
                player.PlayUntil(
                    "the captain's first lesson", // the story goes on from there
                    [] { return PlayerModel::TutorialStep() >= ETutorialStep::T03CameraEnd; },
                    [&] { player.FollowGuide(); });
                player.Look("Chapter", 2);
            }));
    }

    // Tests written with TEST_P run only when their suite is instantiated, so the fixture is named
    // here once for all of them.
    WALK(ConsoleWaysRoadTest, Once)
}
