/*
 * Checks four small helpers that have nothing to do with each other: a panel stretched between two
 * neighbours, a progress bar, a blinking image and the register of windows made on demand. Each
 * test builds its own little scene, runs simulated frames and reads the result from the objects.
 * The frame loop is made first and outlives the rest of the test.
 */
#include <gtest/gtest.h>

#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/lobby/rewards/LobbyWinController.h"
#include "client/quests/AchiverProgressController.h"
#include "client/ui/LayoutHelper.h"
#include "client/ui/SSEFade.h"
#include "client/ui/UIObjects.h"
#include "platform/input/Input.h"
#include "platform/interface/Image.h"
#include "platform/interface/Interface.h"
#include "platform/interface/LayoutGroup.h"
#include "platform/interface/Widgets.h"
#include "platform/scenes/Templates.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    namespace Widgets = Platform::Widgets;

    TEST(LayoutHelperTest, APanelStaysBetweenItsNeighbours)
    {
        FrameLoop loop(0.1f);
        auto& page = Widgets::Add(Object::Create(), "Page").GetObject();
        auto &top = Widgets::Add(page, "Top"), &between = Widgets::Add(page, "Between"),
             &low = Widgets::Add(page, "Low");
        top.SetPosition({0, 300});
        low.SetPosition({0, -200});
        auto& helper = between.GetObject().AddComponent<LayoutHelper>();
        helper.TopTarget = &top;
        helper.BottomTarget = &low;
        loop.RunFor(0.2f);
        // The panel is placed 50 below Top's position and reaches down to Low's: 300 - 50 = 250,
        // and 250 - (-200) = 450.
        EXPECT_FLOAT_EQ(between.Position().Y, 250);
        EXPECT_FLOAT_EQ(between.Height(), 450);

        top.SetPosition({0, 290});
        // One frame has to be enough to follow a neighbour that moves later, not only at the
        // start.
        loop.RunFrame();
        EXPECT_FLOAT_EQ(between.Position().Y, 240);
        EXPECT_FLOAT_EQ(between.Height(), 440);
    }

    TEST(AchiverProgressControllerTest, ANewBarIsFilledWithinTheWidthOfItsColumn)
    {
        FrameLoop loop(0.1f);
        Input keys;
        Interface screen({1280, 720});
        auto& column = Widgets::Add(Object::Create(), "Column");
        column.SetSizeDelta({250, 300});
        column.GetObject().AddComponent<LayoutGroup>().SizesHeight = false;
        auto& bar =
            *Clone(&Templates::Get<AchiverProgressController>("UI/Quests/Progress"), {.Parent = &column.GetObject()});
        bar.Show("", 9, 10);
        loop.RunFor(1.5f);
        // Nine of ten is 0.9 of the back's width as it is laid out in the column. A front sized by
        // any other width would stick out or fall short.
        EXPECT_NEAR(bar.ProgressFront->Area().Width(), bar.ProgressBack->Area().Width() * 0.9f, 1);
    }

    TEST(SSEFadeTest, BlinksThatWereStoppedDoNotEndTheNextOnes)
    {
        FrameLoop loop(0.1f);
        auto& image = Object::Create().AddComponent<Image>();
        auto& fade = image.GetObject().AddComponent<SSEFade>();
        fade.StartFade = 0.2f;
        fade.Amout = 2;
        EXPECT_EQ(image.Alpha(), 0);

        fade.Play();
        loop.RunFor(0.5f);
        EXPECT_NEAR(image.Alpha(), 0.2f, 0.05f);
        loop.RunFor(0.5f);
        EXPECT_NEAR(image.Alpha(), 1, 0.15f);
        fade.Stop();
        fade.Play();
        // A full run ends between 2.3 and 2.7 seconds after Play. The stopped one began a second
        // earlier, so if it still went on it would hide the image 1.3 to 1.7 seconds from here,
        // and the next check would fail.
        loop.RunFor(2.3f);
        EXPECT_TRUE(image.IsActive());
        loop.RunFor(0.4f);
        EXPECT_FALSE(image.IsActive());
    }

    TEST(UIObjectsTest, AWindowIsMadeOnceAndAnewWhenItIsGone)
    {
        FrameLoop loop(0.1f);
        ServerController::Game = MakeRef<GameClient>();
        Object::Create().AddComponent<PlayerModel>();
        EXPECT_FALSE(UIObjects::HasLobbyWin());
        const auto window = UIObjects::LobbyWin();
        EXPECT_EQ(UIObjects::LobbyWin(), window);
        EXPECT_EQ(UIObjects::GetInitListString(), "LobbyWinController");
        // A window that exists but is hidden must not count as active.
        for (const bool isShown : {true, false})
        {
            window->SetActive(isShown);
            EXPECT_EQ(UIObjects::IsActive<LobbyWinController>(), isShown);
            EXPECT_EQ(UIObjects::IsAnyActive(), isShown);
        }

        UIObjects::Destroy(*window);
        // The old window goes only with the next frame, yet it must not be handed out again once
        // it is given up. The new one is made at once, and the link to the old one turns empty
        // after the frame.
        EXPECT_NE(UIObjects::LobbyWin(), window);
        loop.RunFrame();
        EXPECT_FALSE(window);
        EXPECT_TRUE(UIObjects::HasLobbyWin());
    }
}
