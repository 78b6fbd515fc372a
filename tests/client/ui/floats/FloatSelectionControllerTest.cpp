/*
 * Checks that a question floating over the land ignores a click that comes too soon after it has
 * appeared, and takes one that comes later. The same wait begins again when another screen has
 * hidden the question and it returns. One counter, raised by the answer's callback, tells which
 * clicks have counted.
 */
#include "client/ui/floats/FloatSelectionController.h"

#include "client/ClientFixture.h"
#include "client/ui/UIController.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/world/UIPlayController.h"
#include "common/protocol/ESubScreen.h"
#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    using FloatSelectionControllerTest = ClientFixture;

    // It comes up where he taps the ground, and some answers spend much gold. So it does again after a window.
    TEST_F(FloatSelectionControllerTest, ATapThatWasMeantForTheGroundIsNoAnswer)
    {
        const Input pointer;
        const Interface screen({1280, 720});
        Clone(Templates::Find("UI/UIController"));
        Clone(&Templates::Get<UIPlayController>("UI/OuterUI"));
        UIController::I->SetStatus(ESubScreen::OuterNormal);
        auto& hero = Object::Create("Hero").GetTransform();
        int answers = 0;
        const Link question = UIImages::I->CreateFloatSelection(hero);
        question->Show(hero, "Order drones?", nullptr, {"Yes", "", [&answers] { ++answers; }});
        ASSERT_TRUE(question->Button1->IsActive());
        // No frame has run since Show, so this click comes too early. Its effect is checked
        // further down, together with that of the second early click.
        question->Button1->Button->Click();
        FrameLoop::Current().RunFor(2);

        UIController::I->SetStatus(ESubScreen::OuterMarket);
        FrameLoop::Current().RunFor(0.2F);
        ASSERT_FALSE(question->Button1->IsActive());
        UIController::I->SetStatus(ESubScreen::OuterNormal);
        FrameLoop::Current().RunFor(0.2F);
        ASSERT_TRUE(question->Button1->IsActive());
        // The question has been back for 0.2 seconds at most, though it was first shown more than
        // two seconds ago.
        question->Button1->Button->Click();
        EXPECT_EQ(answers, 0);

        FrameLoop::Current().RunFor(2);
        question->Button1->Button->Click();
        EXPECT_EQ(answers, 1);
    }
}
