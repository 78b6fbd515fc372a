/*
 * Begins the StartCraftSword walkthrough, leaves the 3D game for the inner screens, then reports a
 * finished craft and checks that the inner screens are still the active ones after the loop has
 * run on.
 */
#include "client/tutorial/help/StartCraftSword.h"

#include "client/ClientFixture.h"
#include "client/ui/UIController.h"
#include "common/craft/CraftResult.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"
#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/objects/Clone.h"

namespace Trelvane::Client
{
    using StartCraftSwordTest = ClientFixture;

    // Only the story's forge leads back to its land by itself.
    TEST_F(StartCraftSwordTest, WhoHasLeftTheStoryStaysInTheForge)
    {
        Input keys;
        const Interface screen{{1280, 720}};
        Clone(Templates::Find("UI/UIController"));
        auto& screens = *UIController::I;
        UIController::Game3d = &Object::Create("World");
        StartCraftSword::Begin();
        screens.CloseGame3d(false);
        screens.SetStatus(EScreen::InnerUI, ESubScreen::None);
        FrameLoop::Current().RunFrame();

        CraftResult won;
        won.Prize = "Crystals";
        Game().OnEndCraft(won);
        // A way back could take some frames, so the loop runs before the look at the screen.
        FrameLoop::Current().RunFor(15);
        EXPECT_TRUE(UIController::I && UIController::I->ActiveUI() == EScreen::InnerUI);
    }
}
