/*
 * Opens the trade slider for an ally, chooses three, and then delivers the same ally three levels
 * higher. The price text has to follow the new level at once, while the chosen count stays.
 */
#include "client/base/stock/AllyUIController.h"

#include "client/ClientFixture.h"
#include "client/base/stock/BuySellSliderUIController.h"
#include "client/ui/UIObjects.h"
#include "common/terra/holding/TerraPlayer.h"
#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    using AllyUIControllerTest = ClientFixture;

    TEST_F(AllyUIControllerTest, ThePriceOfAnAllyRisesWithHisLevelBeforeHisEyes)
    {
        Input keys;
        Interface screen({1280, 720});
        auto& allies = Model().TerraPlayer->Allies;
        allies.Lines = 1;
        const auto ally = allies.AddNewAlly(EMob::AllyStalker, 0, 0);
        auto& window = *Clone(&Templates::Get<AllyUIController>("Prefabs/UIObjects/AllyUIController"), {});
        window.Buttons.at(0)->OnNeedAllySelect(*window.Buttons[0]);
        const auto& slider = *UIObjects::Slider();
        slider.Slider->SetValue(3);
        const auto before = slider.BuyPriceText->Content;

        auto changed = allies;
        // The ally is copied as well as the list. Raising the level through the shared Ref would
        // change the model before the event arrives, and the event would bring nothing new.
        changed.Allies = {MakeRef<PlayerAlly>(*ally)};
        changed.Allies[0]->Lvl += 3;
        Receive(EventCode::Allies, changed);
        EXPECT_NE(slider.BuyPriceText->Content, before);
        // The expected text comes from GetBuyPrice without the count, so the three chosen do not
        // multiply it.
        EXPECT_EQ(slider.BuyPriceText->Content, fmt::format("× {0}", changed.Allies[0]->GetBuyPrice(Model().League())));
        EXPECT_EQ(slider.Slider->Value(), 3) << "what he has chosen stays";
    }
}
