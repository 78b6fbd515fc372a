// A hero lands on the planet, walks it and changes it.

#include "ErrorWatch.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/units/Person.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/heroes/menu/InnerUIController.h"
#include "client/terrain/destroy/DestroyInfo.h"
#include "client/terrain/destroy/DestroySystem.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/triggers/TerraRadiant.h"
#include "client/terrain/triggers/TerraTriggerController.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/terrain/view/DayControl.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/options/PlayerOptionsExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/UIController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/Player.h"
#include "common/player/PlayerOptions.h"
#include "common/terra/TerraTrigger.h"
#include "common/texts/TextResource.h"
#include "platform/files/Credentials.h"
#include "platform/interface/Interface.h"
#include "platform/navigation/NavAgent.h"
#include "platform/scenes/Scenes.h"
#include "platform/time/Routines.h"
#include "platform/world/Light.h"
#include "platform/world/MeshRenderer.h"
#include "roads/WorldRoad.h"
#include "server/Profile.h"

namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        // Plays the hero's time on the planet: landing, walking, night, taking gold, blasting
        // rocks, and losing and regaining the server at awkward moments. Each test first shapes
        // the hero's profile, then runs a scripted session against the client's own singletons.
        // Changes are looked for twice where it matters: at once in the scene, and later in the
        // money the server confirms or in a second session that loads the land anew. Static
        // settings and the server's state outlive a session, so the order of stopping, changing
        // and starting is part of each test.
        class LandRoadTest : public WorldRoad
        {
        };

        // Adds nothing to its base either. It is a type of its own so that the last lines of the
        // file can give its tests Once instead of Twice.
        class LongLandRoadTest : public WorldRoad
        {
        };

        // Of those that a plain drone takes away.
        Object* NearestRock()
        {
            // Looks at the terra under the hero but measures from Home(), so the choice does not
            // depend on where on that terra he stands. Rocks for which NoTrigger is false are
            // dropped first. With none left the result is null, which callers have to check.
            auto rocks = PlayerLinks::GetTerraUnderPlayer()->GetDestroyes(ETerraObject::RockBrown);
            std::erase_if(rocks, [](const auto* rock) { return !TerraTriggerController::NoTrigger(*rock); });
            const auto way = [](const auto* rock) { return Vector3::Distance(rock->Box().Center, Home()); };
            return rocks.empty() ? nullptr : &(*std::ranges::min_element(rocks, {}, way))->GetObject();
        }

        // Asks by place and not by object, so a rock that is switched off counts as gone and a new
        // one in the same spot counts as back. It searches the terra under the hero, who therefore
        // has to stay on it while this is awaited.
        bool StandsRockAt(Vector3 place)
        {
            return std::ranges::any_of(
                PlayerLinks::GetTerraUnderPlayer()->GetDestroyes(), [=](const auto* rock)
                { return rock->IsActive() && Vector3::Distance(rock->Box().Center, place) < 0.01F; });
        }

        // Of a widget that moves something for as long as it is held.
        Vector2 PixelOf(const std::string& name)
        {
            // The name is given with its leading sign: "#PanUp" finds the rectangle called PanUp,
            // and the first match wins. A missing one throws, so the test names it instead of
            // holding a wrong spot.
            for (const auto* area : Scenes::FindComponents<Rectangle>())
                if ("#" + area->Name() == name)
                    return area->GetTransform().Position().XY();
            throw std::runtime_error("there is no " + name);
        }
    }

    TEST_P(LandRoadTest, AHeroLandsWalksToTheNextTerraAndSeesNightFall)
    {
        MakeHero(
            [](Trelvane::Server::Profile& profile)
            {
                auto& map = profile.Map->Edit();
                const auto home = map.GetCentrPos();
                // This is the terra the walk below crosses into, one step along X from the hero's
                // own.
                map.Map.GetTerra(MapPos(home.X + 1, home.Y))->SetOwner(&*profile.Player); // else a beast may roam there
            });
        ASSERT_TRUE(Play(
            [](ScriptedPlayer& player)
            {
                player.Await("#Prompt");
                player.Look("Loading", 0);
                EnterWorld(player);
                player.Look("Landed");
                // Held for the whole test: the lamp has to be off after the landing and on once
                // night has come.
                const auto& lamp = *PlayerLinks::PlayerOriginal->PlayerLight;
                EXPECT_FALSE(lamp.IsEnabled());

                const auto& camera = *CameraSystem::I;
                const float yaw = camera.CamRoot->Angles().Y, height = camera.CurrentCamHeight();
                // The drag starts on open ground beside the hero, 1.5 away on both axes, and goes
                // 200 pixels sideways. Which way the camera turns does not matter, just that it
                // turns by more than 20 degrees.
                player.Drag(Aim(player, Hero() + Vector3{1.5F, 0, 1.5F}), {200, 0});
                player.Wait(1);
                EXPECT_GT(std::abs(AngleBetween(yaw, camera.CamRoot->Angles().Y)), 20);
                player.TurnWheel(3);
                player.Look("Near");
                EXPECT_GT(camera.CurrentCamHeight(), height + 1);
                // An equal turn back, so that the walk starts from the usual height.
                player.TurnWheel(-3);
                player.Wait(1);

                const auto home = PlayerLinks::PlayerMapPos();
                // 17 along X from home lies beyond the border, so the hero's map position has to
                // grow by one in X.
                WalkTo(player, Home() + Vector3{17, 0, 0});
                EXPECT_EQ(PlayerLinks::PlayerMapPos(), MapPos(home.X + 1, home.Y));
                player.Look("Border");
                WalkTo(player, Home() + Vector3{6, 0, 0});

                // Set to a time that is still day. Night then has to fall by itself, so the change
                // is tested and not just the state after it.
                DayControl::I->SetDayTime(21.5F);
                EXPECT_FALSE(DayControl::IsNight);
                player.Await("the night", [] { return DayControl::IsNight; });
                player.Look("Night");
                EXPECT_TRUE(lamp.IsEnabled());
            }));
    }

    TEST_P(LongLandRoadTest, ItShowsInEveryQualityAndAsAModelToMeasureBy)
    {
        using ETestLoad = GlobalMapGenerator2::ETestLoad;

        MakeHero();
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                auto& options = Common::PlayerOptions::I();
                for (const int quality : {1, 2})
                {
                    options.Quality = options.QualityPreset = quality;
                    // The order counts: the defaults are taken once the quality is set, the
                    // borders are switched on afterwards so that the defaults cannot undo them,
                    // and Apply comes last to act on the whole.
                    options.DefaultGraphic();
                    options.TerraBorders = true;
                    PlayerOptionsExt::Apply();
                    player.Look(fmt::format("Quality{0}", quality));
                }
                TapWorld(player, Hero() + Vector3{3, 0, -2});
                player.Look("Mark", 0.3F);

                player.Tap("#View"); // from the hero to the map
                player.Look("Tactic", 3);
                // The camera's place before panning. Holding the widget for 2 seconds has to move
                // it by more than 5, and the second tap on the view button has to bring it back to
                // within 1 of the hero.
                const auto place = CameraSystem::I->Self->Position();
                player.Hold(PixelOf("#PanUp"), 2);
                EXPECT_GT(Vector3::Distance(CameraSystem::I->Self->Position(), place), 5);
                player.Look("Panned");
                player.Tap("#View");
                player.Wait(1);
                EXPECT_LT(Vector3::Distance(CameraSystem::I->Self->Position(), Hero()), 1);
            }));
        for (const auto type : {ETestLoad::Terra2k, ETestLoad::FullTest})
        {
            // Static, so it has to be set before the session that builds the land.
            GlobalMapGenerator2::LoadType = type;
            // EXPECT and not ASSERT: a failed session must not leave the test before the load type
            // is set back below, or later tests would get the model too.
            EXPECT_TRUE(PlayInWorld([](ScriptedPlayer& player) { player.Look("Model"); }));
        }
        GlobalMapGenerator2::LoadType = ETestLoad::Gray;
    }

    TEST_P(LongLandRoadTest, ADestroyedRockAndATakenNuggetStayGone)
    {
        MakeHero(
            [](Trelvane::Server::Profile& profile)
            {
                auto& map = profile.Map->Edit();
                // Four along X from the start position, where the session looks for the nugget as
                // Home() + {4, 0, 0}.
                const auto place = map.Players.at(0)->StartPosition + TerraPos(4, 0, 0);
                map.Map.GetTerra(place)->CreateTrigger(ETerraTrigger::TerraGold, place)->RT = 0;
                map.Buildings.Buildings.at(0)->T -= 3600; // a capsule that has just landed strews more of them
                profile.Player->Currencies.DronRed = profile.Player->Currencies.DronBlue = 0; // they would pay as well
                auto& people = profile.Map->EditHolding().Counters;
                people.Citizens = 0; // they break cubes for gold
                // A day ahead, 86,400 seconds, so no new citizen joins in the course of the test.
                people.NextAddCitizen = Times::After(24 * 3600);
            });
        // Asks anew at each call, for the terra on which the hero stands at that moment.
        const auto nuggets = []
        { return TerraTriggerController::GetTriggersOnLand(PlayerLinks::PlayerMapPos(), ETerraTrigger::TerraGold); };
        const auto nuggetAt = [&](Vector3 place)
        {
            // Height is left out, since the nugget need not lie at the height asked for. One that
            // is 0.5 off on both axes is about 0.71 away and found; at 0.7 on both it is about
            // 0.99 and not.
            for (auto* nugget : nuggets())
                if (Vector2::Distance(nugget->Position.XZ(), place.XZ()) < 0.9F)
                    return nugget;
            // The cast gives both returns the same type, without which the lambda's return type
            // could not be deduced.
            return static_cast<TerraTriggerController*>(nullptr);
        };

        ASSERT_TRUE(PlayInWorld(
            [&](ScriptedPlayer& player)
            {
                const int gold = Money(ECurrency::Gold);
                // Held by a link and not a bare pointer, because it is asked again below after the
                // nugget has gone.
                const Link<TerraTriggerController> nugget = nuggetAt(Home() + Vector3{4, 0, 0});
                ASSERT_TRUE(nugget);
                // Three beside the nugget, not on it: its button has to come on from there.
                WalkTo(player, Home() + Vector3{4, 0, 3});
                player.Await("its button", [&] { return nugget->IsGoldOn; });
                player.Look("Nugget");
                // While this is set the nugget has to stay, which is checked after 4 seconds. Once
                // it is cleared the nugget has to go without another Take, so the request must
                // have been kept waiting. The flag is static and has to be cleared again by
                // whoever sets it here.
                TerraTriggerController::IsTaking = true; // a citizen is at work elsewhere
                nugget->Take();
                nugget->Take(); // a nervous finger
                player.Wait(4);
                ASSERT_TRUE(nugget);
                TerraTriggerController::IsTaking = false;
                player.Await("the nugget to go", [&] { return !nugget; });
                player.AwaitServer([&] { return Money(ECurrency::Gold) > gold; });

                const Link<Object> rock = NearestRock();
                ASSERT_TRUE(rock);
                // Kept apart from the rock, since the place is still needed when the rock itself
                // has gone.
                const auto place = rock->GetComponent<MeshRenderer>()->Box().Center;
                // Both are read before the blast: the count must later have fallen by exactly this
                // cost.
                const int drones = Money(ECurrency::DronYellow), cost = DestroyInfo(*rock).GetDestroyCost();
                WalkTo(player, place, 3.5F);
                player.Wait(2);                 // the picture comes to rest
                // The two holds enclose the needed time: 0.7 seconds must start nothing, 2.5 must
                // send exactly one drone.
                HoldWorld(player, *rock, 0.7F); // too short
                player.Wait(2);
                EXPECT_TRUE(DestroySystem::I->Destroieds.empty());
                HoldWorld(player, *rock, 2.5F);
                player.Look("Drone", 0);
                ASSERT_EQ(DestroySystem::I->Destroieds.size(), 1U);
                EXPECT_FALSE(TerraTriggerController::Create(ETerraTrigger::Radiant, place, 0.1F)); // he has paid for it
                // The growth is set by hand in the land's data, on the server and on the rock,
                // past the refusal just checked. The rock thus carries one when the drone
                // finishes, and has to go all the same.
                const auto growth = PlayerLinks::GetTerraUnderPlayer()->Data->CreateTrigger(
                    ETerraTrigger::Radiant, ClientPositionExt::ToTerraPos(place));
                ServerController::Game->SendAddTrigger(*growth);
                rock->AddComponent<TerraRadiant>().Trigger = growth; // while he still held it
                // Drones at work still count as owned but cannot be spent. With 5 of them and a
                // cost of 2, a price of 5 is refused and one of 3 accepted. Neither call may take
                // anything, or the count awaited from the server below would be wrong.
                const int worth = PlayerModel::I->Player->Currencies.GetFloatMoney(ECurrency::DronYellow);
                EXPECT_FALSE(PlayerModel::I->TryBuy(worth, ECurrency::DronYellow, nullptr, true)); // some are at work
                EXPECT_TRUE(PlayerModel::I->TryBuy(worth - cost, ECurrency::DronYellow, nullptr, true));
                player.Await("the drone's end", [] { return DestroySystem::I->Destroieds.empty(); });
                player.Look("Blast", 0.2F);
                // The drone's end and the rock's going are awaited one after the other, because
                // the rock may still stand for a moment when the drone is done.
                player.Await("the rock to go", [&] { return !StandsRockAt(place); });
                player.AwaitServer([&] { return Money(ECurrency::DronYellow) == drones - cost; });
                player.Look("Cleared");
            }));
        // A second session, which loads the land anew and so shows what was really kept.
        ASSERT_TRUE(PlayInWorld(
            [&](ScriptedPlayer&)
            {
                EXPECT_FALSE(nuggetAt(Home() + Vector3{4, 0, 0}));
                const auto* terra = PlayerLinks::GetTerraUnderPlayer();
                // Exactly one block may be inactive, the blasted rock: of 40 children, 39 have to
                // be active.
                EXPECT_EQ(terra->ColorTerra->Child("Blocks")->ChildCount() - 1,
                          std::ranges::count_if(terra->ColorTerra->Child("Blocks")->Children(), &Object::IsActive));
            }));
    }

    TEST_P(LongLandRoadTest, ARockThatTheServerKeepsComesBack)
    {
        MakeHero(
            [](Trelvane::Server::Profile& profile)
            {
                auto& money = profile.Player->Currencies;
                // None of the three kinds may be left, and the next addition is a day away, so the
                // server has nothing to pay with.
                money.DronYellow = money.DronRed = money.DronBlue = 0;
                profile.Map->EditHolding().Drons.NextAdd = Times::After(24 * 3600);
            });
        // One whole refusal, played in two sessions. The rock goes on the client first, then the
        // server says no, the busy drones are released, the player is told, and the rock has to
        // stand in its old place again.
        const auto refuse = [](ScriptedPlayer& player)
        {
            ExpectError("not enough drones");
            ExpectError("nobody has paid for this block");
            const Link<Object> rock = NearestRock();
            ASSERT_TRUE(rock);
            const auto place = rock->GetComponent<MeshRenderer>()->Box().Center;
            WalkTo(player, place, 3.5F);
            player.Look("Before", 2);
            // The game would not let him: it goes as if his drones had been spent elsewhere meanwhile.
            DestroySystem::I->DestroyTargetByDrone(DestroyInfo(*rock), nullptr, 0, false);
            player.Await("the rock to go", [&] { return !StandsRockAt(place); });
            player.AwaitServer([&] { return DestroySystem::I->BusyDrones() == 0; });
            player.Await(LocalText::Get("LandDronesRefused"));
            player.Await("its return", [&] { return StandsRockAt(place); });
            player.Look("Back", 1);
        };
        ASSERT_TRUE(PlayInWorld(refuse));
        ASSERT_TRUE(PlayInWorld(refuse)); // the server has it still
    }

    // Before the map has come, and while it is built.
    TEST_P(LongLandRoadTest, WhoLosesTheServerOnHisWayDownLandsAllTheSame)
    {
        MakeHero();
        // Without the map the server goes right after the prompt; with it, as soon as the
        // generator has a model.
        for (const bool hasMap : {false, true})
            ASSERT_TRUE(Play(
                [&](ScriptedPlayer& player)
                {
                    AllowError("log in first"); // what is built goes on meanwhile
                    player.Await("#Prompt");
                    if (hasMap)
                        player.Await("the map", [] { return GlobalMapGenerator2::Model != nullptr; });
                    Server.Stop();
                    player.Await(LocalText::Get("NoConnection"));
                    player.Wait(2);
                    Server.Start();
                    player.Tap(LocalText::Get("ConnectAgain")); // which also starts a game that is ready
                    player.Await("the hero to come out",
                                 [&]
                                 {
                                     // The condition also acts: each time it is asked while the
                                     // start text is seen, it presses the middle of the screen.
                                     // Waiting for that text first could hang, because the tap on
                                     // the reconnect button may already have started the game.
                                     if (player.Sees(LocalText::Get("LandClickToStart")))
                                         player.Press(Interface::Current().Size() / 2);
                                     return GameEvents::IsPlayer && PlayerLinks::IsActive();
                                 });
                    player.Look("Landed", 3);
                }));
    }

    // His password may have been changed on another device.
    TEST_P(LongLandRoadTest, WhomTheServerTakesBackNoMoreIsInTheLobby)
    {
        MakeHero();
        ASSERT_TRUE(PlayInWorld(
            [this](ScriptedPlayer& player)
            {
                ExpectError("another password");
                Server.Kill();
                player.Await(LocalText::Get("NoConnection"));
                // Written while the server is down, so the next login is the first to use it and
                // has to be turned away.
                Platform::Credentials::Write(ServerController::Password, "no longer his");
                Server.Start();
                player.Tap(LocalText::Get("ConnectAgain"));
                player.Await(TextResource::InvalidUserNameOrPassword);
                player.Look("Refused");
                // The refusal must leave him in a lobby he can use, not on a screen without a way
                // on.
                EXPECT_TRUE(player.CanTap("#StartButton"));
            }));
    }

    TEST_P(LongLandRoadTest, TheWorldOutlivesALostServerAndLeavesNothingBehind)
    {
        MakeHero();
        ASSERT_TRUE(PlayInWorld(
            [this](ScriptedPlayer& player)
            {
                Server.Kill();
                player.Await(LocalText::Get("NoConnection"));
                player.Look("Lost");
                Server.Start();
                player.Tap(LocalText::Get("ConnectAgain"));
                player.AwaitGone(LocalText::Get("NoConnection"));
                player.AwaitServer([] { return !ServerController::I->IsComingBack(); });
                player.Wait(2);
                // Being connected again is not enough: the hero also has to be able to walk.
                WalkTo(player, Home() + Vector3{7, 0, 0});

                constexpr float longestWait = 101; // seconds: what waits since the game's start is over then
                // Waits just for what is left: 60 seconds after the start it is 41 more, and after
                // 130 it is none, because the maximum with zero keeps the wait from being
                // negative.
                player.Wait(std::max(longestWait - Times::TimeFromStartup, 0.0F));
                std::vector<std::pair<size_t, size_t>> alive; // objects and routines
                for (int visit = 0; visit < 3; ++visit)
                {
                    UIController::I->GoToLobby(ESubScreen::LobbyLobby, 0);
                    player.Await(LocalText::Get("Продолжить"));
                    player.Wait(20); // what has begun in the world has ended
                    // Counted in the lobby, after 20 seconds of rest, so that things still fading
                    // from the world are not taken for leftovers.
                    alive.emplace_back(Scenes::FindComponents<Transform>(true).size(), Routines::Count());
                    player.Tap(LocalText::Get("Продолжить"));
                    EnterWorld(player);
                }
                // Each visit has to match the first in both numbers. With 900 objects and 12
                // routines at first, 903 and 12 on the third visit would fail.
                EXPECT_THAT(alive, testing::Each(alive.front()));
                player.Look("BackAgain");
            }));
    }

    TEST_P(LongLandRoadTest, WhatHappenedWithoutTheServerIsMadeUpForAfterIt)
    {
        MakeHero();
        ASSERT_TRUE(PlayInWorld(
            [this](ScriptedPlayer& player)
            {
                // Both halves of the test come back this way. It starts the server itself, so it
                // must be called with the server down.
                const auto comeBack = [&]
                {
                    player.Await(LocalText::Get("NoConnection"));
                    Server.Start();
                    player.Tap(LocalText::Get("ConnectAgain"));
                };
                // The server goes first, so the death cannot reach it and has to be made up for
                // after the reconnection.
                Server.Kill();
                PlayerLinks::PlayerPerson->Death(nullptr, false); // before anybody has noticed
                comeBack();
                player.Await("the defeat", [] { return UIController::I->SubScreen() == ESubScreen::OuterDefeat; });
                player.Look("Fallen", 3);

                Server.Stop();
                // Done between the stop and the start in comeBack, so the client learns of it just
                // on its return. It still shows the defeat on a land that is no longer his, and
                // has to end up in the lobby.
                Arrange(
                    [](Trelvane::Server::Profile& profile) // he has left the land on another device
                    {
                        profile.Player->CurrentTerra.clear();
                        profile.Map->Replace(nullptr);
                    });
                comeBack();
                player.Await("the lobby", [] { return UIController::I->SubScreen() == ESubScreen::LobbyLobby; });
                player.Look("Lobby", 3);
            }));
    }

    TEST_P(LongLandRoadTest, WhoOpensHisMenuInTheDoorOfTheCapsuleGetsOutOfIt)
    {
        MakeHero();
        ASSERT_TRUE(Play(
            [](ScriptedPlayer& player)
            {
                player.Await(LocalText::Get("LandClickToStart"));
                // The steps of the landing are spelled out because the hero has to be caught on
                // his way out, 0.8 seconds after he appears.
                player.Press(Interface::Current().Size() / 2);
                player.Await("the hero", [] { return GameEvents::IsPlayer && PlayerLinks::IsActive(); });
                player.Wait(0.8F); // he is on his way out
                UIPlayController::I->ShowInnerUI();
                // The controller is tested for null first, since it may not exist until the menu
                // has been built.
                player.Await("his menu", [] { return InnerUIController::I && UIController::I->IsSettled(); });
                player.Wait(2);
                UIController::I->SwitchScreen(EScreen::OuterUI, false, ESubScreen::OuterNormal, false);
                player.Await("the land", [] { return UIController::I->IsNormalGame(); });
                player.Wait(4);
                // He must not be stuck where the menu caught him: he has to stand on the walkable
                // mesh, more than 2 away from Home().
                EXPECT_TRUE(PlayerLinks::PlayerOriginal->Agent->IsOnMesh());
                EXPECT_GT(Vector3::Distance(Hero(), Home()), 2);
            }));
    }

    TEST_P(LongLandRoadTest, WhoTurnsBackWhileTheLandIsLoadingIsInTheLobby)
    {
        MakeHero();
        // Has to be set before Play, which starts the session.
        StartsInLobby = true;
        ASSERT_TRUE(Play(
            [this](ScriptedPlayer& player)
            {
                player.Await("#StartButton");
                player.Wait(2);
                // The server is held before the start is tapped, so the land cannot finish loading
                // before he turns back. Letting go afterwards sends the late answer to a client
                // that is already in the lobby.
                Server.Hold(true);
                player.Tap("#StartButton");
                player.Tap("#LoadingCanvas/Back");
                player.Await("#StartButton");
                Server.Hold(false);
                player.Look("Back", 5); // the map that comes now is not wanted any more
                // The abandoned loading must not spoil the next one: a second start has to lead
                // into the world.
                player.Tap("#StartButton");
                EnterWorld(player);
            }));
    }

    // The two fixtures differ in nothing but the last argument here, so the choice of fixture
    // decides which of the two a new test gets.
    WALK(LandRoadTest, Twice)
    WALK(LongLandRoadTest, Once)
}
