/*
 * Checks how the controller changes screens and keeps track of the page the player is on. A switch
 * names the new screen at once but brings it only after some frames, so tests run the loop until
 * the controller is settled, or act in between on purpose. SetStatus puts a page at the bottom,
 * while LieOver lays one above it for an owner until that owner leaves. The page on top decides
 * whether the 3D world is shown. Several tests follow the forge's doors, which close over one
 * screen and open on another.
 */
#include "client/ui/UIController.h"

#include <gmock/gmock.h>

#include "ErrorWatch.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/heroes/menu/TopMenuButtonController.h"
#include "client/lobby/CharacterCreationController.h"
#include "client/lobby/LobbyController.h"
#include "client/quests/TaskMapQuestControllerSingle.h"
#include "client/toolkit/GameEvents.h"
#include "client/ui/ScreenParts.h"
#include "client/ui/UIObjects.h"
#include "common/player/PlayerOptions.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"
#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/scenes/Scenes.h"
#include "platform/time/FrameLoop.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    namespace
    {
        using testing::ElementsAre;
        using testing::IsEmpty;

        // Sets up a game client, a player and the controller, and notes each page that is
        // announced.
        class UIControllerTest : public testing::Test
        {
        protected:
            UIControllerTest()
            {
                // Client and player are there before the controller is cloned, so whatever it does
                // on its start can already find them.
                ServerController::Game = MakeRef<GameClient>();
                Object::Create().AddComponent<PlayerModel>();
                Clone(Templates::Find("UI/UIController"));
                GameEvents::OnScreenChange.Add([this](ESubScreen page, EScreen) { Pages.push_back(page); });
            }
            // The event outlives the fixture, and its handler writes to Pages.
            ~UIControllerTest() override { GameEvents::OnScreenChange.Clear(); }

            // Whoever lays a page over another is known by its component, so a bare rectangle will
            // do as an owner.
            static Component& MakeOwner() { return Object::Create().AddComponent<Rectangle>(); }

            // Gives up after 1000 frames, 50 simulated seconds, so a screen that never comes fails
            // the checks after it instead of hanging the run.
            void UntilShown()
            {
                for (int i = 0; i < 1000 && !UIController::I->IsSettled(); ++i)
                    Loop.RunFrame();
            }

            FrameLoop Loop{0.05f};
            Input Keys;
            Interface Screen{{1280, 720}};
            std::vector<ESubScreen> Pages;
            // Members are built in the order they are declared, so the loop, the input and the
            // screen are there before the first owner is created.
            Component &Message = MakeOwner(), &Shop = MakeOwner(), &Ring = MakeOwner(), &Banner = MakeOwner();
        };
    }

    TEST_F(UIControllerTest, OnlyTheLatestSwitchBringsAScreen)
    {
        auto& screens = *UIController::I;
        int loads = 0;
        screens.OnLoadDone.Add([&] { ++loads; });
        // No frame runs between the three switches. Each announces its page, but only the last may
        // load: the count of loads must be one, and there must be one lobby, not three.
        screens.SwitchScreen(EScreen::LobbyUI, false, ESubScreen::LobbyRegistration, false);
        screens.SwitchScreen(EScreen::LobbyUI, true, ESubScreen::LobbyLobby, false);
        screens.SwitchScreen(EScreen::LobbyUI, false, ESubScreen::LobbyRegistration, true);
        // The controller already names the new screen here, though its lobby is not made yet.
        EXPECT_EQ(screens.ActiveUI(), EScreen::LobbyUI);
        EXPECT_FALSE(LobbyController::I);
        UntilShown();
        EXPECT_EQ(loads, 1);
        EXPECT_EQ(Scenes::FindComponents<LobbyController>(true).size(), 1u);
        EXPECT_TRUE(LobbyController::I->RegController->IsActive());
        EXPECT_THAT(Pages,
                    ElementsAre(ESubScreen::LobbyRegistration, ESubScreen::LobbyLobby, ESubScreen::LobbyRegistration));

        // The link turns empty when its object is destroyed, which shows at what moment the old
        // lobby goes.
        const Link<LobbyController> old = LobbyController::I;
        screens.SwitchScreen(EScreen::LobbyUI, false, ESubScreen::LobbyRegistration, false);
        EXPECT_TRUE(old); // until the new one is there
        UntilShown();
        EXPECT_FALSE(old);
        EXPECT_TRUE(LobbyController::I);
    }

    // There a land would be made that he has not chosen, and paid for.
    TEST_F(UIControllerTest, WhoHasNoLandComesToTheLobby)
    {
        // The player model is fresh and holds no land. The switch is turned to the lobby at once,
        // before any frame has run.
        UIController::I->SwitchScreen(EScreen::OuterUI, false, ESubScreen::OuterNormal, false);
        EXPECT_EQ(UIController::I->ActiveUI(), EScreen::LobbyUI);
    }

    // It would lie over all that he sees until then.
    TEST_F(UIControllerTest, APrizeOnItsWayToTheNextBoardDoesNotComeToOtherScreens)
    {
        auto& shield = *UIController::I->Shield->ShieldProgress;
        const auto isThere = [&](EScreen next)
        {
            // The link and the shield point to the same new object, so after the switch the link
            // tells whether the prize was kept or destroyed.
            const Link<Object> prize = shield.QuestReward = &Object::Create("Prize");
            UIController::I->SwitchScreen(next, false, ESubScreen::None, false);
            Loop.RunFrame();
            return static_cast<bool>(prize);
        };
        // The forge is where the next board is, so the prize may travel there; on the way to the
        // lobby it has to go.
        EXPECT_TRUE(isThere(EScreen::CraftUI));
        EXPECT_FALSE(isThere(EScreen::LobbyUI));
    }

    TEST_F(UIControllerTest, AMessageThatComesFirstLeavesTheLobbyItsPage)
    {
        auto& screens = *UIController::I;
        screens.SwitchScreen(EScreen::LobbyUI, false, ESubScreen::LobbyLobby, false);
        // The message comes before a single frame of loading, so the page on top is the message's
        // when the lobby starts. The lobby must open by the page below it, and show the hero
        // generator.
        screens.LieOver(Message, ESubScreen::MessageBox); // why the landing was refused
        UntilShown();
        const auto heroes = UIObjects::HeroGenerator();
        EXPECT_TRUE(heroes && heroes->IsActive());
    }

    TEST_F(UIControllerTest, WordsThatComeFirstLeaveTheHeroMenuItsPage)
    {
        auto& screens = *UIController::I;
        PlayerModel::I->Inventory = MakeRef<PlayerInventory>();
        screens.SwitchScreen(EScreen::InnerUI, false, ESubScreen::InnerOutfit, false);
        screens.LieOver(Banner, ESubScreen::OuterNotification); // the captain goes on speaking
        UntilShown();
        // The menu has to take its category from the page asked for, not from the notification
        // that lies over it by the time it is loaded.
        EXPECT_EQ(TopMenuButtonController::I->CurCategory, EScreen::InnerUI);
    }

    // Nothing would be left but the emblem over a dark land.
    TEST_F(UIControllerTest, WhoBeginsAPuzzleAsTheHeroMenuOpensKeepsTheDoorsOfTheForge)
    {
        auto& screens = *UIController::I;
        bool isLoaded = false;
        screens.OnLoadDone.Add([&isLoaded] { isLoaded = true; });
        screens.SwitchScreen(EScreen::InnerUI, true, ESubScreen::InnerOutfit, true);
        // Waits for the load itself and not until all is settled, because the forge has to be
        // asked for while the menu is still opening.
        for (int i = 0; i < 1000 && !isLoaded; ++i)
            Loop.RunFrame();
        Loop.RunFor(0.5F);
        screens.SwitchScreen(EScreen::CraftUI, true, ESubScreen::None, true);
        // Looks at each frame for three seconds, as the root might be switched off by the tail of
        // the first opening and be back by the end. The first bad frame stops the test and is
        // named.
        for (int i = 0; i < 60; ++i)
        {
            Loop.RunFrame();
            ASSERT_TRUE(screens.ShieldRoot->IsActive()) << "frame " << i;
        }
    }

    // Small and turned they are the emblem of the loading view.
    TEST_F(UIControllerTest, WhoComesFromHisLandFindsTheDoorsOfTheForgeUpright)
    {
        auto& screens = *UIController::I;
        // The three run one after the other on the same controller, so the later ones also start
        // from whatever state the doors were left in.
        for (const auto screen : {EScreen::CraftUI, EScreen::WeaponCraftUI, EScreen::MeltUI})
        {
            screens.SwitchScreen(screen, true, ESubScreen::None, true);
            for (int i = 0; i < 1000 && !screens.Shield->Field; ++i)
                Loop.RunFrame();
            const auto& doors = screens.Shield->Root->GetTransform();
            EXPECT_EQ(doors.LocalAngles(), Vector3::Zero) << NameOf(screen);
            EXPECT_EQ(doors.Scale(), Vector3::One) << NameOf(screen);
        }
    }

    // They wait for seconds until they close, over what he sees.
    TEST_F(UIControllerTest, TheOpenDoorsOfTheForgeAreOutOfSight)
    {
        auto& doors = *UIController::I->Shield;
        Show(UIController::I->ShieldRoot, true);
        // The root is switched on first, so the doors are measured as they would really stand on
        // the screen.
        doors.ResetState();
        // Corner 0 serves for the left edge and corner 2 for the right one, in the units of the
        // 1280 wide screen.
        const auto left = [](const Rectangle& part) { return part.Corners()[0].X; };
        const auto right = [](const Rectangle& part) { return part.Corners()[2].X; };
        EXPECT_LE(right(*doors.LeftHandle), 0);
        EXPECT_LE(right(*doors.MovedBack), 0);
        EXPECT_GE(left(*doors.RightHandle), 1280);
        // Header and footer need not leave the screen: it is enough that they lie to the right of
        // their masks, which cut them off.
        EXPECT_GE(left(*doors.Header), right(*doors.HeaderMask));
        EXPECT_GE(left(*doors.Footer), right(*doors.FooterMask));
    }

    TEST_F(UIControllerTest, WhatPulsesOnAScreenGoesWithIt)
    {
        auto& screens = *UIController::I;
        screens.SwitchScreen(EScreen::LobbyUI, false, ESubScreen::LobbyRegistration, false);
        UntilShown();
        auto& sign = *LobbyController::I->GetComponentsBelow<Graphic>().front();
        // The pulse goes on writing the sign's alpha. If hiding the screen did not end it, the
        // next swing would bring the sign back after it had faded out.
        Tweens::Fade(sign, 0.5F, 0.4F).SetLoops(-1, ELoop::BackAndForth);
        screens.HideCurrentAndPlayOpenShield([] {});
        Loop.RunFor(1.5F);
        EXPECT_EQ(sign.Alpha(), 0);
        EXPECT_FALSE(sign.IsActive()) << "what comes up there later would stand over the doors";
    }

    // Nothing would be left on the screen, not even a way out.
    TEST_F(UIControllerTest, WhoTurnsBackAsTheDoorsOfTheForgeCloseFindsTheOtherScreen)
    {
        AllowError("Shield (ShieldController) is not active");
        auto& screens = *UIController::I;
        // The player turns back after 0, 1, 2 and so on up to 59 frames, which covers each moment
        // of the first three seconds of the closing doors. Every round starts from the lobby that
        // the round before has brought.
        for (int frames = 0; frames < 60; ++frames)
        {
            screens.SwitchScreen(EScreen::InnerUI, true, ESubScreen::InnerOutfit, true);
            // Gives the hero menu time to come up, so that the doors have a screen to close over.
            Loop.RunFor(2);
            screens.SwitchScreen(EScreen::CraftUI, true, ESubScreen::None, true);
            for (int i = 0; i < frames; ++i)
                Loop.RunFrame();
            screens.SwitchScreen(EScreen::LobbyUI, false, ESubScreen::LobbyRegistration, false);
            UntilShown();
            EXPECT_TRUE(LobbyController::I && LobbyController::I->IsActive()) << "after " << frames << " frames";
        }
    }

    TEST_F(UIControllerTest, ThePageTurnsTheWorldOnAndOff)
    {
        auto& screens = *UIController::I;
        UIController::Game3d = &Object::Create("World");
        // The order matters: each page is set on top of what the one before has left, and the last
        // two rows prepare the step back that follows. Shop pages differ, as ShopDefence keeps the
        // world while the gems and the economy hide it.
        const struct
        {
            ESubScreen Page;
            bool IsShown;
        } steps[] = {
            {ESubScreen::OuterNormal, true},  {ESubScreen::ShopDefence, true}, {ESubScreen::ShopGems, false},
            {ESubScreen::ShopEconomy, false}, {ESubScreen::OuterBattle, true}, {ESubScreen::MessageBox, false},
        };
        for (const auto& [page, isShown] : steps)
        {
            screens.SetStatus(page);
            EXPECT_EQ(UIController::IsInGame(), isShown) << NameOf(page);
        }
        // The page before the message was the battle, so both the page and the world come back.
        screens.SetPrevStatus();
        EXPECT_EQ(screens.SubScreen(), ESubScreen::OuterBattle);
        EXPECT_TRUE(UIController::IsInGame());

        // The connection is lost while he is told what he lacks.
        screens.LieOver(Shop, ESubScreen::PremiumShop);
        // Three pages are now stacked: the battle, the shop and the message. Each Leave uncovers
        // just the one below, and the world returns only with the battle.
        screens.LieOver(Message, ESubScreen::MessageBox);
        screens.Leave(Message);
        EXPECT_EQ(screens.SubScreen(), ESubScreen::PremiumShop);
        EXPECT_FALSE(UIController::IsInGame());
        screens.Leave(Shop);
        EXPECT_EQ(screens.SubScreen(), ESubScreen::OuterBattle);
        EXPECT_TRUE(UIController::IsInGame());

        // An upright screen's talk lies over everything, also over the lobby.
        const auto talk = UIObjects::Dialog();
        talk->SetActive(true);
        // Without this the last check would also pass if the talk had never been shown.
        ASSERT_TRUE(TaskMapQuestControllerSingle::IsDialogShown());
        // Closing the world destroys it and ends the talk too, though the talk is not part of it.
        screens.CloseGame3d(false);
        EXPECT_FALSE(UIController::Game3d);
        EXPECT_FALSE(TaskMapQuestControllerSingle::IsDialogShown());
    }

    TEST_F(UIControllerTest, AMessageLeavesThePageThatCameMeanwhile)
    {
        using enum ESubScreen;
        auto& screens = *UIController::I;
        UIController::Game3d = &Object::Create("World");
        // Each case names the pages set while the message is up, and the page that must be there
        // once it has gone.
        const struct
        {
            std::vector<ESubScreen> Meanwhile;
            ESubScreen Left;
        } cases[] = {
            {{}, OuterNormal},
            {{OuterMap}, OuterMap},
            {{OuterMap, OuterNormal}, OuterNormal}, // a talk that the message has outlived
            {{OuterBattle}, OuterBattle},
        };
        for (const auto& [meanwhile, left] : cases)
        {
            screens.SetStatus(OuterNormal);
            // The message goes over OuterNormal. In the third case the map comes and goes again
            // under it, so Leave must end on OuterNormal and not step back to the map, the page
            // before the last.
            screens.LieOver(Message, MessageBox);
            for (const auto page : meanwhile)
                screens.SetStatus(page);
            screens.Leave(Message);
            EXPECT_EQ(screens.SubScreen(), left);
            // Of the pages that can be left here, the map alone hides the world.
            EXPECT_EQ(UIController::IsInGame(), left != OuterMap) << NameOf(left);
        }

        screens.SetStatus(OuterNormal);
        screens.LieOver(Message, MessageBox);
        screens.LieOver(Ring, OuterHelp);
        // The message lies below the help and leaves first. The world is back at once, since the
        // help does not hide it, but the game counts as normal only when the help has gone as
        // well.
        screens.Leave(Message);
        EXPECT_TRUE(UIController::IsInGame());
        EXPECT_FALSE(screens.IsNormalGame()) << "nobody chats while he is shown something";
        screens.Leave(Ring);
        EXPECT_TRUE(screens.IsNormalGame());
    }

    TEST_F(UIControllerTest, WhatLiesOverAPageLeavesInAnyOrder)
    {
        using enum ESubScreen;
        auto& screens = *UIController::I;
        // Stacks three pages over the battle, and then forgets what was announced so far, so that
        // Pages shows only what the leaving causes.
        const auto lie = [&]
        {
            screens.SetStatus(OuterBattle);
            screens.LieOver(Shop, PremiumShop);
            screens.LieOver(Ring, OuterHelp);
            screens.LieOver(Banner, OuterNotification);
            Pages.clear();
        };
        lie();
        screens.SetStatus(OuterMap); // ends them all
        // The new page has already dropped all three, so a late Leave must change nothing.
        screens.Leave(Ring);
        screens.Leave(Shop);
        EXPECT_EQ(screens.SubScreen(), OuterMap);

        lie();
        // Ring lies in the middle, so the banner above it stays the current page.
        screens.Leave(Ring);
        EXPECT_EQ(screens.SubScreen(), OuterNotification);
        // An owner that is destroyed counts as having left, without a call to Leave. Ring is gone
        // already, so the shop is next. The Banner reference must not be used after this.
        Banner.DestroyNow();
        EXPECT_EQ(screens.SubScreen(), PremiumShop);
        EXPECT_THAT(Pages, IsEmpty()) << "hints come and go unnoticed";
    }
}
