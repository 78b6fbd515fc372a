#include "client/base/stock/BuySellSliderUIController.h"

#include "client/ClientFixture.h"
#include "common/terra/holding/PlayerAllies.h"
#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    using BuySellSliderUIControllerTest = ClientFixture;

    TEST_F(BuySellSliderUIControllerTest, NobodyWhoHasFallenMeanwhileCanBeSold)
    {
        Input keys;
        Interface screen({1280, 720});
        auto& trade =
            *Clone(&Templates::Get<BuySellSliderUIController>("Prefabs/UIObjects/BuySellSliderUIController"), {});
        int alive = 2;
        trade.Show(Object::Create(), true,
                   {EOrderType::Ally, 5, 10, [](int) {}, [&] { return alive; }, [] { return 999; }});
        trade.Slider->SetValue(2);
        EXPECT_TRUE(trade.SellButton->IsInteractable);
        alive = 1;
        Receive(EventCode::Allies, PlayerAllies());
        EXPECT_FALSE(trade.SellButton->IsInteractable);
    }
}
