/*
 * Checks when a capsule card offers its buy button and when a click on the card lands the capsule,
 * for two buildings at several tutorial steps. Each case sets the step, fills the card while its
 * canvas is hidden, shows it for a frame and then looks at what lies under the middle of the
 * button. The click comes last.
 */
#include "client/base/windows/CapsulesItemContoller.h"

#include "client/ClientFixture.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/terra/buildings/EBuilding.h"
#include "common/terra/holding/TerraPlayer.h"
#include "platform/input/Input.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Interface.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    using CapsulesItemContollerTest = ClientFixture;

    // He has one capsule, and a later task asks for a certain one.
    TEST_F(CapsulesItemContollerTest, TheStoryLandsCapsulesInTheirTimeAndFlagsForWhoCannotPay)
    {
        using enum ETutorialStep;
        const Input pointer;
        const Interface screen{{1280, 720}};
        auto& counters = Model().TerraPlayer->Counters;
        counters.AdditionCapsulesPoints = counters.TerraCount = 1;
        // With an empty purse only the tutorial step can let a flag land: it does at
        // T09CaptureTerraBegin and does not at Finish.
        Model().Player->Currencies = {};
        auto& canvas = Object::Create("Canvas").AddComponent<Canvas>().GetObject();
        canvas.SetActive(false); // the window is filled before it comes
        auto& card = *Clone(&Templates::Get<CapsulesItemContoller>("UI/Base/CapsuleCard"), {.Parent = &canvas});
        // Landing needs a map and throws without one, so the exception is the sign that the click
        // got through all checks. A click that is turned down returns quietly.
        const auto lands = [&card]
        {
            try
            {
                card.OnBuildingsCapsulesItemClick();
                return false;
            }
            catch (const std::logic_error&) // there is no map
            {
                return true;
            }
        };
        // In each row: the building, the step, whether the button can be pressed, and whether a
        // click lands the capsule. The third row has the last two differ: the button is not
        // offered, and yet the click lands the flag.
        const std::tuple<EBuilding, ETutorialStep, bool, bool> cases[] = {
            {EBuilding::TacticHarvester, T09CaptureTerraBegin, false, false},
            {EBuilding::TacticHarvester, T09HarvesterBegin, true, true},
            {EBuilding::FlagBuy, T09CaptureTerraBegin, false, true},
            {EBuilding::FlagBuy, Finish, false, false}};
        for (const auto& [kind, step, isOffered, isLanded] : cases)
        {
            SCOPED_TRACE(NameOf(kind) + " " + NameOf(step));
            // The step is set before Init, since the card is filled according to it.
            PlayerModel::SetTutorialStepLocal(step);
            card.Init(*BuildingTypeData::Type(kind), nullptr);
            canvas.SetActive(true);
            // The frame lays the card out; before it the corners of the button would not be those
            // on the screen.
            FrameLoop::Current().RunFrame();
            // Corners 0 and 2 lie opposite each other, so half their sum is the middle of the
            // button.
            const auto corners = card.BuyButton->GetComponent<Rectangle>()->Corners();
            const auto* touched = screen.At((corners[0] + corners[2]) / 2);
            ASSERT_TRUE(touched);
            EXPECT_EQ(touched->GetComponentAbove<Control>() == card.BuyButton.Get(), isOffered)
                << "else it is the card";
            EXPECT_EQ(card.BuyButton->IsInteractable, isOffered);
            EXPECT_EQ(lands(), isLanded);
        }
    }
}
