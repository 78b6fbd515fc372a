/*
 * Checks how many yellow drones can be sold during a step of the story and after it. The wallet
 * holds 11: at T07OpenWay nine are kept back, so 2 can be sold and 3 cannot, while at Finish 11
 * can be sold and 12 cannot. ShowBuy is called again after each change of step, so the slider is
 * set up under the step being tested.
 */
#include "client/base/stock/DronsUIController.h"

#include "client/ClientFixture.h"
#include "client/base/stock/BuySellSliderUIController.h"
#include "client/ui/UIObjects.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/terra/holding/TerraPlayer.h"
#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    using DronsUIControllerTest = ClientFixture;

    TEST_F(DronsUIControllerTest, DronesThatTheStoryLendsAreNotSold)
    {
        const Input keys;
        const Interface screen({1280, 720});
        Model().TerraPlayer->Drons.DronYellow().Open = true;
        Model().TerraPlayer->Dayliks->Dayliks.push_back(MakeRef<Daylik>());
        Model().TerraPlayer->Dayliks->Dayliks.back()->Id = ETask::T7CaptureTerra;
        Model().Player->Currencies.DronYellow = 11; // nine for the boulder
        auto& window = *Clone(&Templates::Get<DronsUIController>("Prefabs/UIObjects/DronsUIController"), {});
        for (const auto& [step, most] : {std::pair{ETutorialStep::T07OpenWay, 2}, {ETutorialStep::Finish, 11}})
        {
            // The same expectations run for both steps, so a failure has to say which one it
            // belongs to.
            SCOPED_TRACE(NameOf(step));
            PlayerModel::SetTutorialStepLocal(step);
            window.ShowBuy(ECurrency::DronYellow);
            const auto& slider = *UIObjects::Slider();
            // The limit itself and one more than it: the button must be on at the first and off at
            // the second.
            for (const int count : {most, most + 1})
            {
                slider.Slider->SetValue(static_cast<float>(count));
                EXPECT_EQ(slider.SellButton->IsInteractable, count == most);
            }
        }
    }
}
