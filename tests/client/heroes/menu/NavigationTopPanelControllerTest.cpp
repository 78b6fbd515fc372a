/*
 * Tests when the hero's top bar stays, when it slides away and which of its buttons it offers.
 * Both tests clone the bar under a canvas, start it with Init and let the frame loop run, since
 * the bar changes with time. The first steers it with pointer events, the second with the player's
 * lives.
 */
#include "client/heroes/menu/NavigationTopPanelController.h"

#include "client/ClientFixture.h"
#include "platform/input/Input.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Interface.h"
#include "platform/interface/Rectangle.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    using NavigationTopPanelControllerTest = ClientFixture;

    TEST_F(NavigationTopPanelControllerTest, TheBarDoesNotSlideAwayFromUnderThePointer)
    {
        // The pointer rests on the bar for 8 + 2 = 10, enough for the whole showing time and the
        // slide after it. Once it has left, 2 alone must do.
        constexpr float shown = 8, sliding = 2;

        Input mouse;
        const Interface screen{{1280, 720}};
        auto& canvas = Object::Create("Canvas").AddComponent<Canvas>().GetObject();
        auto& bar = *Clone(Templates::Find<NavigationTopPanelController>("UI/Hero/TopBar"), {.Parent = &canvas});
        bar.Init(NavigationE::InnerUi);
        const auto pointAt = [&](Vector2 place)
        { mouse.Add({.Kind = InputEvent::EKind::PointerMove, .Position = place}); };
        const auto height = [&bar] { return bar.GetComponent<Rectangle>()->Position().Y; };

        // Y grows upwards here: 700 of 720 is 20 below the upper edge and so on the bar, while 300
        // is well away from it.
        pointAt({640, 700});
        FrameLoop::Current().RunFor(shown + sliding);
        // Zero is the height of the bar when shown in full; put away, it rests at StripHeight.
        EXPECT_EQ(height(), 0);
        pointAt({640, 300});
        FrameLoop::Current().RunFor(sliding);
        EXPECT_EQ(height(), NavigationTopPanelController::StripHeight);
    }

    TEST_F(NavigationTopPanelControllerTest, ALifeThatComesMeanwhileOpensTheWayToTheWorld)
    {
        const Input mouse;
        const Interface screen{{1280, 720}};
        auto& canvas = Object::Create("Canvas").AddComponent<Canvas>().GetObject();
        auto& bar = *Clone(Templates::Find<NavigationTopPanelController>("UI/Hero/TopBar"), {.Parent = &canvas});
        // Both rounds use the same bar, so each begins by taking the life away again and calling
        // Init.
        for (const bool isAway : {false, true})
        {
            Model().Player->Currencies.SetLifes(0);
            bar.Init(NavigationE::InnerUi);
            bar.ShowHidePanel(!isAway);
            FrameLoop::Current().RunFor(2);
            EXPECT_FALSE(bar.CloseButton->IsActive());
            EXPECT_FALSE(bar.ButtonGame->IsActive());
            Model().Player->Currencies.SetLifes(1);
            FrameLoop::Current().RunFor(1);
            EXPECT_TRUE(bar.CloseButton->IsActive());
            // The new life brings CloseButton in both rounds, but ButtonGame just in the round
            // where the bar is put away. Neither Init nor ShowHidePanel is called again in
            // between: the bar has to notice the life by itself.
            EXPECT_EQ(bar.ButtonGame->IsActive(), isAway);
        }
    }
}
