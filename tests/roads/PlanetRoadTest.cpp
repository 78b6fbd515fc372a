// From a finished location to the next one, over the planet's map.

#include "ErrorWatch.h"
#include "client/base/windows/BuildQuickController.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/lobby/CharacterCreationController.h"
#include "client/quests/TaskMapQuestControllerSingle.h"
#include "client/socialmap/brigade/SocialInviteController.h"
#include "client/tutorial/help/CircleHelperController.h"
#include "client/ui/LocalText.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/Times.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/results/UserListResult.h"
#include "common/quests/goals/PlayerTargets.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/holding/PlayerLocations.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/FixedTexts.h"
#include "common/texts/TextLocalExt.h"
#include "platform/device/Screen.h"
#include "platform/scenes/Scenes.h"
#include "roads/Neighbour.h"
#include "roads/WorldRoad.h"
#include "server/Profile.h"
#include "server/maps/Maps.h"

namespace Trelvane::Roads
{
    using namespace Client;
    using TextLocalExt::Name;

    namespace
    {
        // An empty fixture that takes everything from WorldRoad. It exists for its name: TEST_P
        // files a walk under a fixture, and WALK at the end gives this one Twice. A test moved to
        // the other fixture gets that one's parameters as well.
        class PlanetRoadTest : public WorldRoad
        {
        };

        // Kept apart for the walks that stop the server's answers with Server.Hold. They are
        // listed with Once at the end instead of Twice.
        class SilentPlanetRoadTest : public WorldRoad
        {
        };

        // Looks the words up by key, so a step waits for and taps the very text that the client
        // has for that key, and need not spell it out in one language.
        std::string T(const char* key)
        {
            return LocalText::Get(key);
        }

        // Edits the targets inside the map's holding, so the profile must still have its map. It
        // can't be joined with LeaveLand, which puts null in the map's place.
        void ReachTheGoal(Trelvane::Server::Profile& profile)
        {
            auto& targets = *profile.Map->EditHolding().Targets;
            // The chain runs from right to left, so all three targets end at the same MaxProgress
            // and none is left to hold the location open.
            targets.TargetMain = targets.TargetSave = targets.TargetExplore = PlayerTargets::MaxProgress;
            targets.FinishDay = 3;
        }
    }

    TEST_P(PlanetRoadTest, AFinishedLocationOpensTheWayToTheNext)
    {
        // MakeHero takes a function that edits the profile. It comes before the walk is played, so
        // the client meets the goal as already reached.
        MakeHero(&ReachTheGoal);
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                // The window is opened through its controller, not by a tap. The walk then waits
                // for the button's words before it goes on.
                UIPlayController::I->ShowMainTarget();
                player.Await(T("ЗавершитьМиссию"));
                player.Look("Mission", 2);
                player.Tap(T("ЗавершитьМиссию"));
                player.Await("#Flag");
                player.Look("Won", 3);
            }));

        // He has ended the game there. The next day he takes his prizes, and chooses where to land.
        ASSERT_TRUE(Play(
            [](ScriptedPlayer& player)
            {
                TakePrizes(player);
                player.Tap("#StartButton");
                player.Await(Name(ELocation::L5Kovcheg));
                player.Look("Planet", 4);
                // The list of the best is handed straight to the client's handler, so no ranked
                // players are needed on the server. The vector holds the same result five times:
                // five rows, each showing the hero himself.
                const auto best = MakeRef<ChatUserResult>(PlayerModel::I->Player.get());
                ServerController::Game->OnUserListEvent({nullptr, ERatingOrder::CP, std::vector(5, best)});
                player.Look("FiveBest", 1);
                // This location is still closed to him, so the tap must bring the words about the
                // level he has to reach. The panel is then left by Back, before the open location
                // is tried.
                player.Tap("#L5Edem/Plate");
                player.Await(TextResource::ДостигнитеУровня);
                player.Look("TooWeak", 2);
                player.Tap("#Panel/Back");
                player.Wait(2);
                player.Tap("#L5Kovcheg/Plate");
                player.Look("Location", 2);
                // Two buttons on this road answer to the same name. Here it leads from the
                // location to its wars; after a war's plate is tapped, it lands him. The Await
                // between them keeps the second tap from hitting the first button.
                player.Tap("#Challenge");
                player.Await(Name(ELocation::L5Kovcheg1));
                player.Look("Wars", 4);
                player.Tap("#L5Kovcheg1/Plate");
                player.Look("Tasks", 3);
                player.Tap("#Challenge");
                EnterWorld(player);
                EXPECT_EQ(PlayerModel::I->Terra->Location, ELocation::L5Kovcheg1);
                player.Look("Landed");
            }));
    }

    // The messenger takes him at his word, in the middle of their talk.
    TEST_P(PlanetRoadTest, WhoAsksForANewLandChoosesOne)
    {
        MakeHero(
            [](Trelvane::Server::Profile& profile)
            {
                ReachTheGoal(profile);
                // The offer stands in the ledger under the same id that the walk answers below. If
                // one is changed, the other must follow.
                profile.Ledger->Offers = {"LocationTargetComplete"};
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                // The answer is sent from the client's controller without opening a talk by hand.
                // The messenger's dialog is what shows that it has arrived, so the walk waits for
                // it before tapping.
                ServerController::Game->SendDialogAnswer("LocationTargetComplete", true, EMob::GeneralArgus,
                                                         std::nullopt);
                player.Await("the messenger", [] { return TaskMapQuestControllerSingle::IsDialogShown(); });
                player.Wait(2);
                player.Tap("#Second");
                player.Look("Farewell", 2);
                player.Tap("#Next");
                player.Await("#StartButton");
                player.Look("Lobby", 3);
                EXPECT_FALSE(TaskMapQuestControllerSingle::IsDialogShown()) << "it would cover the lobby for good";
                player.Tap("#StartButton");
                player.Await(Name(ELocation::L5Kovcheg));
                player.Look("Planet", 3);

                // All his heroes share the land that he would leave.
                const auto land = PlayerModel::I->Player->CurrentTerra;
                player.Wait(2);
                player.Tap("#L5Kovcheg/Plate");
                player.Wait(2);
                player.Tap("#Challenge");
                player.Await(Name(ELocation::L5Kovcheg1));
                player.Wait(4);
                player.Tap("#L5Kovcheg1/Plate");
                player.Wait(3);
                player.Tap("#Challenge");
                player.Await(T("CenterLeaveLand"));
                player.Look("Question", 1);
                // The land was copied before the choice, so the comparison is with the old value.
                // Being asked must change nothing: he leaves his land after the tap on the consent
                // below, not before.
                EXPECT_EQ(PlayerModel::I->Player->CurrentTerra, land);
                player.Tap(T("CenterLand"));
                TakePrizes(player);
                // The location was chosen before the question, so this time the button is followed
                // by the world itself, with no second visit to the planet.
                player.Tap("#StartButton");
                EnterWorld(player);
                EXPECT_EQ(PlayerModel::I->Terra->Location, ELocation::L5Kovcheg1);
            }));
    }

    // Takes the land away in both places that tell of it: the map on the server, and the player's
    // own CurrentTerra. If the second kept its value, the profile would still name a land whose
    // map is gone.
    static void LeaveLand(Trelvane::Server::Profile& profile)
    {
        profile.Map->Replace(nullptr);
        profile.Player->CurrentTerra.clear();
    }

    TEST_P(PlanetRoadTest, WhoMayNotLandIsToldWhyInTheLobby)
    {
        MakeHero(
            [](Trelvane::Server::Profile& profile)
            {
                constexpr int most = 6; // within an hour

                // CurrentTerra is left as it was, unlike in LeaveLand, so the player still names a
                // land while the map behind it is missing.
                profile.Map->Replace(nullptr);
                // Used and Store both get 6 and the time is the present, so the count is full and
                // fresh when he tries to land. With an older time the beginnings would no longer
                // fall within the hour.
                profile.Ledger->Beginnings = {.Used = most, .At = Times::Now, .Store = most};
            });
        ASSERT_TRUE(Play(
            [](ScriptedPlayer& player)
            {
                // The errors are announced before the first wait, because they come up while the
                // walk is waiting for the reason to be shown.
                ExpectError("GetTerra failed");
                for (const auto* words : {"Карта не загружена", "UnloadLoading"})
                    AllowError(words);
                player.Await("the reason", [&] { return player.Sees(T("LandedTooOften")); });
                player.Tap(T("LandedTooOften"));
                player.AwaitGone(T("LandedTooOften"));
                player.Look("Lobby", 4);
                EXPECT_EQ(UIController::I->SubScreen(), ESubScreen::LobbyLobby);
                // The generator is tested before it is asked whether it is active, so a lobby
                // without a hero fails the check instead of crashing the test.
                EXPECT_TRUE(UIObjects::HeroGenerator() && UIObjects::HeroGenerator()->IsActive());
                EXPECT_FALSE(player.Sees("#LoadingCanvas/Back")) << "the picture of the landing lies over the lobby";
            }));
    }

    // Who has left his land sees where his friends are, and who fights best there.
    TEST_P(PlanetRoadTest, AFriendInvitesToHisWar)
    {
        MakeHero(&LeaveLand);
        ASSERT_TRUE(Play(
            [this](ScriptedPlayer& player)
            {
                // Bob is a second player on the same server, which is why the lambda captures
                // this. He is a local of the script and so lives until its end, through the
                // invitation and the landing.
                Neighbour bob(Server);
                bob.Begin("Bob");
                bob.Land();
                player.Await("#StartButton");
                player.Wait(2);
                // Bob's call reaches the hero as a request for friendship. The hero's own Add then
                // completes it.
                bob.Accept(PlayerModel::Id());
                player.Await(InLanguage("хочет дружить с вами"));
                ServerController::Game->SendFriendCommand({bob.Id, EFriendCommand::Add, ERatingOrder::Friends});
                // The state of the friendship is read from the client's model, and the invitation
                // is sent after it has turned to Friend. Without this wait the two could overtake
                // each other.
                player.AwaitServer(
                    [&]
                    {
                        const auto& friends = PlayerModel::I->Friends.Friends;
                        return FriendListExt::GetFriendState(friends, bob.Id) == EFriendState::Friend;
                    });
                bob.InviteToBrigade(PlayerModel::Id());
                player.Await(InLanguage("зовёт вас в бригаду"));

                // NameOf gives the name used for the object on the map, as in "#{}/Plate", while
                // Name gives the words on the screen. Both start from a newly built
                // PlayerLocations, whose default location is where this walk looks for Bob.
                const auto place = NameOf(PlayerLocations().CurrentLocation);
                player.Tap("#StartButton");
                player.Await(Name(ELocation::L5Kovcheg));
                player.Wait(4);
                player.Tap("#L5Kovcheg/Plate");
                player.Wait(2);
                player.Tap("#Challenge");
                player.Await(Name(PlayerLocations().CurrentLocation));
                player.Wait(4);
                player.Tap(fmt::format("#{}/Plate", place));
                player.Await("#Go");
                player.Look("Invitation", 4);
                player.Tap("#Veterans");
                player.Await("#WarPlayer(Clone)");
                player.Look("Best", 2);
                const auto size = Screen::Size();
                // The first pass turns the screen the other way and the second restores it, since
                // size was read before the loop. From 1280 by 720 it goes to 800 by 1024 and back;
                // from 800 by 1024 it goes to 1280 by 720 and back. A square screen counts as not
                // wide.
                for (const auto turned :
                     {size.Width > size.Height ? ScreenSize{800, 1024} : ScreenSize{1280, 720}, size})
                {
                    Screen::SetSize(turned);
                    player.Look("Turned", 2);
                    player.Tap("#Veterans");
                    player.Look("BestTurned", 2);
                }
                player.Tap("#WarPlayer(Clone)");
                player.Look("Fighter", 2);
                player.Tap("#Card/Close");
                // The reference is used until the last press, so this first invitation must stay
                // in the scene while the others are added beside it. Its parent is the list in
                // which the children are counted.
                const auto& first = *Scenes::FindComponent<SocialInviteController>();
                // The same invitation is sent four times, enough to need dragging. The children 0
                // to 3 used below depend on this number.
                ServerController::Game->OnSocialInvites(std::vector(4, first.Invite));
                player.Look("Invitations", 6);
                // Each pass starts from the button of the next child, 0 to 3. The middle is worked
                // out anew every time, because the drag before may have moved the list.
                for (int drag = 0; drag < 4; ++drag)
                    player.Drag(MiddleOf(*first.GetObject().Parent()->Child(drag)->GetComponentBelow<Button>()),
                                {0, 150});
                player.Look("LastInvitation", 2);
                // The invitations are alike, so a name would not tell them apart. The last is
                // pressed by its position, and that press leads into the world without a further
                // choice.
                player.Press(MiddleOf(*first.GetObject().Parent()->Child(3)->GetComponentBelow<Button>()));
                EnterWorld(player);
                EXPECT_EQ(PlayerModel::I->Terra->Location, PlayerLocations().CurrentLocation);
            }));
    }

    TEST_P(SilentPlanetRoadTest, TheWayBackNeedsNoAnswer)
    {
        MakeHero(&LeaveLand);
        ASSERT_TRUE(Play(
            [this](ScriptedPlayer& player)
            {
                player.Await("#StartButton");
                player.Wait(2);
                player.Tap("#StartButton");
                player.Await("#L5Kovcheg/Plate");
                player.Wait(4);
                player.Tap("#L5Kovcheg/Plate");
                player.Wait(2);
                // The server is held before the way back begins, so both steps must be made by the
                // client alone. The first Back closes the location, the second leaves the planet.
                Server.Hold(true);
                player.Tap("#Panel/Back");
                player.Tap("#Panel/Back");
                // It waits until the button can be tapped, not merely until it exists, because
                // something may still lie over it.
                player.Await("the lobby", [&] { return player.CanTap("#StartButton"); });
                Server.Hold(false);
                player.Tap("#StartButton"); // the rest of the lobby is only just coming
                // Time for the late answers to arrive. If one of them brought the lobby to the
                // front again, the plate below could not be tapped.
                player.Wait(6);
                EXPECT_TRUE(player.CanTap("#L5Kovcheg/Plate")) << "the lobby lies over the planet";
                EXPECT_TRUE(player.Sees(TextLocalExt::GetText(ERatingOrder::CP)));
            }));
    }

    // In the story the sea alone is open. He is shown the way to it, and to his chapter.
    TEST_P(PlanetRoadTest, ANewcomerIsPointedToHisChapter)
    {
        MakeHero(
            [](Trelvane::Server::Profile& profile)
            {
                // The first two steps are those of LeaveLand. The location and the tutorial step
                // are then set together, as the pointer has to lead to this very chapter.
                profile.Map->Replace(nullptr);
                profile.Player->CurrentTerra.clear();
                profile.Player->Locations->CurrentLocation = ELocation::T2Allies;
                profile.Player->Tutorial.TutorialStep = ETutorialStep::T08Start;
            });
        ASSERT_TRUE(Play(
            [](ScriptedPlayer& player)
            {
                // Waits for the ring, takes a picture and presses the spot that it surrounds. The
                // plate is not named, so a ring in the wrong place sends the hero elsewhere and
                // the walk fails.
                const auto follow = [&player](const char* picture)
                {
                    const auto ring = []
                    {
                        const auto* shown = Scenes::FindComponent<CircleHelperController>();
                        // A ring that is missing and one that is hidden both give null, so the
                        // wait ends when it is really shown. It is looked up at each call, as it
                        // may change between the picture and the press.
                        return shown && shown->IsActive() ? shown : nullptr;
                    };
                    player.Await("the pointer", [&] { return ring() != nullptr; });
                    player.Look(picture, 3);
                    // Corners 0 and 2 are taken as opposite, and half their sum is the centre.
                    // From (100, 200) and (180, 280) the press falls on (140, 240).
                    const auto corners = ring()->Circle->GetObject().GetComponent<Rectangle>()->Corners();
                    player.Press((corners[0] + corners[2]) / 2);
                };
                player.Await("#StartButton");
                player.Wait(2);
                player.Tap("#StartButton");
                follow("Sea");
                player.Wait(2);
                player.Tap("#Challenge");
                follow("Chapter");
                player.Look("Chosen", 3);
                player.Tap("#Challenge");
                EnterWorld(player);
                EXPECT_EQ(PlayerModel::I->Terra->Location, ELocation::T2Allies);
            }));
    }

    TEST_P(PlanetRoadTest, TheHeroMenuShowsThePlanet)
    {
        MakeHero();
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                // Goes straight to the hero's outfit by the controller. The way through the menu
                // button is walked in ItOpensWithoutAnAnswer.
                UIController::I->SwitchScreen(EScreen::InnerUI, false, ESubScreen::InnerOutfit, true);
                player.Await("#MapSection");
                player.Wait(2);
                player.Tap("#MapSection");
                player.Await(Name(ELocation::L5Kovcheg));
                player.Look("InMenu", 4);
                for (int time = 0; time < 2; ++time) // looked at and left
                {
                    player.Tap("#L5Edem/Plate");
                    player.Wait(2);
                }
                player.Look("Locked");
                player.Tap("#L5Kovcheg/Plate");
                player.Wait(2);
                player.Tap("#Challenge");
                player.Await(Name(ELocation::L5Kovcheg1));
                player.Look("WarsInMenu", 4);
            }));
    }

    // For those who test: the small map sells drones and allies, and what can be built is in its usual corner.
    TEST_P(PlanetRoadTest, TheStartMapHasAShopOfItsOwn)
    {
        MakeHero(
            [](Trelvane::Server::Profile& profile)
            {
                profile.Player->CurrentTerra.clear();
                profile.Player->Currencies.Gold = 500;
                profile.Player->Tutorial.TutorialStep = ETutorialStep::T01Start;
                // MakeMap returns something when it fails. The text is thrown at once, so that the
                // walk does not begin on a map that was never made.
                if (const auto failure = MakeMap(profile, ELocation::T0Start, ETask::None))
                    throw std::runtime_error(failure->Text);
                for (const auto kit : {EBonus::ZBox, EBonus::ZPlate, EBonus::ZHealer, EBonus::ZStorage})
                    profile.Player->Bonuses.Add(kit, 2);
            });
        ASSERT_TRUE(Play(
            [](ScriptedPlayer& player)
            {
                AllowError("force enable Armor"); // the hero's panel is hidden before he can be moved
                EnterWorld(player);
                player.Look("StartMap", 4);
                // The gold is read after entering the world, so the price is measured from what he
                // has then, whatever the landing did to it. From 500 the purchase must leave
                // exactly 400.
                const auto gold = PlayerModel::I->GetMoney(ECurrency::Gold);
                player.Tap("#Allies/Add");
                player.AwaitServer([gold] { return PlayerModel::I->GetMoney(ECurrency::Gold) == gold - 100; });
                player.Look("Bought", 1);
                // At least seven, not exactly, so a further offer does not break the test.
                EXPECT_GE(UIPlayController::I->BuildQuick->Root->ChildCount(), 7);
                player.Drag("#DTurret", {0, 300});
                player.Look("LastOffers", 1);
                // Dragged back by the same 300, starting from a kit at the other end, so that the
                // turret is in reach again for the tap.
                player.Drag("#ZStorage", {0, -300});
                player.Wait(1);
                player.Tap("#DTurret");
                player.Await("a place for it", [&player] { return player.CanTap("#Land"); });
                player.Look("Placing", 1);
            }));
    }

    TEST_P(SilentPlanetRoadTest, ItOpensWithoutAnAnswer)
    {
        MakeHero();
        ASSERT_TRUE(PlayInWorld(
            [this](ScriptedPlayer& player)
            {
                player.Tap("#HeroMenu");
                player.Await("#MapSection");
                // Held after the menu is open and before the section is tapped, so the planet is
                // what has to open without an answer.
                Server.Hold(true);
                player.Tap("#MapSection");
                player.Await("#Panel/Back");
                // The checks wait until the client itself counts the server as away. Made sooner,
                // they would speak of an ordinary short delay.
                player.Await("his patience", [] { return ServerController::Game->IsAway(); });
                player.Look("Silence", 2);
                EXPECT_TRUE(player.CanTap("#Panel/Back")) << "what he taps now reaches the server later";
                EXPECT_FALSE(player.CanTap("#Challenge")) << "no location is chosen";
                // The answers are let go before the walk ends, and the panel must still be there
                // afterwards.
                Server.Hold(false);
                player.Await("#Panel/Back");
            }));
    }

    // Gives the fixtures their parameters. A TEST_P has no cases to run until its fixture is
    // instantiated, so a new fixture in this file needs a line of its own here.
    WALK(PlanetRoadTest, Twice)
    WALK(SilentPlanetRoadTest, Once)
}
