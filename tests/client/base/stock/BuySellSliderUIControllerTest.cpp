/*
 * Checks that the trade slider keeps its buttons and its time text true to what can be traded at
 * that moment. Show is given callbacks along with the order type, and the amount at hand is asked
 * through one of them, so it can change while the window is open. The tests alter that amount, the
 * slot or the clock, and then look at the same window again.
 */
#include "client/base/stock/BuySellSliderUIController.h"

#include "client/ClientFixture.h"
#include "common/terra/holding/TerraPlayer.h"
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
        // The callback captures this by reference, so a later change is seen without another Show.
        int alive = 2;
        trade.Show(Object::Create(), true,
                   {EOrderType::Ally, 5, 10, [](int) {}, [&] { return alive; }, [] { return 999; }});
        trade.Slider->SetValue(2);
        EXPECT_TRUE(trade.SellButton->IsInteractable);
        alive = 1;
        // The allies in the event are empty and serve only to make the window look again. The
        // count comes from the callback: two are chosen and one is left, so the sale is off.
        Receive(EventCode::Allies, PlayerAllies());
        EXPECT_FALSE(trade.SellButton->IsInteractable);
    }

    // An order uses up a charge first, and slows its slot down by that.
    TEST_F(BuySellSliderUIControllerTest, ShowsTheTimeThatTheOrderWillTake)
    {
        constexpr int count = 20;

        Input keys;
        Interface screen({1280, 720});
        auto& slots = Model().TerraPlayer->Slots;
        slots.Slots.push_back(MakeRef<PlayerSlot>());
        slots.Slots[0]->Delivery = slots.Slots[0]->DeliveryMax = 2;
        auto& trade =
            *Clone(&Templates::Get<BuySellSliderUIController>("Prefabs/UIObjects/BuySellSliderUIController"), {});
        trade.Show(Object::Create(), true,
                   {EOrderType::Dron, 5, 10, [](int) {}, [] { return count; }, [] { return 999; }});
        trade.Slider->SetValue(count);
        // Read before AddOrder, which takes a charge from the slot and so changes the time worked
        // out from it.
        const auto shown = trade.BuyTymeText->Content;
        const auto slot = slots.AddOrder(EOrderType::Dron, {ECurrency::DronRed, count});
        EXPECT_EQ(shown, Times::ToTimeStringHM(slot->GetOrderTime()));
        // 20 * (OrderTimeFor1 - 20) is the time without the slowdown. If the order took just that,
        // the comparison above would also pass for a window that ignores the spent charge.
        EXPECT_NE(slot->GetOrderTime(), count * (Times::OrderTimeFor1 - count)) << "it has slowed down";
    }

    TEST_F(BuySellSliderUIControllerTest, OffersWhatASlotBringsAsSoonAsItIsBack)
    {
        Input keys;
        Interface screen({1280, 720});
        // With money at hand, the slot is the only thing that keeps the button off.
        Model().Player->Currencies.Gold = 1000;
        auto& slot = *Model().TerraPlayer->Slots.Slots.emplace_back(MakeRef<PlayerSlot>());
        slot.DeliveryMax = 1;
        // The slot has no charge yet and gets one only when this time is reached.
        slot.Restore = Times::After(Times::Minute);
        auto& trade =
            *Clone(&Templates::Get<BuySellSliderUIController>("Prefabs/UIObjects/BuySellSliderUIController"), {});
        trade.Show(Object::Create(), true, {EOrderType::Dron, 5, 10, [](int) {}, [] { return 0; }, [] { return 999; }});
        trade.Slider->SetValue(2);
        FrameLoop::Current().RunFor(2);
        EXPECT_FALSE(trade.BuyButton->IsInteractable);
        slot.Restore = Times::Now; // the clock says so, and nobody else
        // No event is delivered here, so the window has to notice the returned charge while frames
        // run.
        FrameLoop::Current().RunFor(2);
        EXPECT_TRUE(trade.BuyButton->IsInteractable);
    }
}
