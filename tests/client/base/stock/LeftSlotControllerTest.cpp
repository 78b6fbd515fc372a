/*
 * Clicks twice on a slot whose order has finished and expects a single BuySpeedUp request.
 */
#include "client/base/stock/LeftMenuSlotsUIController.h"

#include "client/ClientFixture.h"
#include "client/core/server/RequestCounts.h"
#include "common/terra/holding/PlayerSlots.h"
#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    using LeftSlotControllerTest = ClientFixture;

    TEST_F(LeftSlotControllerTest, ASecondTapDoesNotFetchAnOrderThatIsOnItsWay)
    {
        Input keys;
        Interface screen({1280, 720});
        const auto slot = MakeRef<PlayerSlot>();
        slot->DeliveryMax = 1;
        slot->Order = MakeRef<OrderItemResult>();
        slot->Order->Type = EOrderType::Dron;
        // A finish in the past makes the order ready to fetch. Nothing removes it from the slot
        // between the clicks, so the view itself has to remember that it has already asked.
        slot->Order->Finish = Times::Now - 1;
        auto& view = *Clone(&Templates::Get<LeftSlotController>("UI/Base/Slot"), {});
        view.SetData(slot);
        view.SlotClick();
        view.SlotClick();
        EXPECT_EQ(RequestCounts::Counts[OperationCode::BuySpeedUp].Sent, 1);
    }
}
