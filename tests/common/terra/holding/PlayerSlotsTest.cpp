/*
 * Follows the order slots of a player from the capsules that create them to the moment an order
 * leaves. InitSlots lays out the slots with their charges, an order uses up one charge and runs
 * until its finish time, and RemoveOrder clears it, while the charge comes back on a clock of its
 * own. Time passes only where a test moves Times::Now.
 */
#include "common/terra/holding/PlayerSlots.h"

#include "common/player/Times.h"
#include "common/terra/EMob.h"

namespace Trelvane::Common
{
    namespace
    {
        std::vector<std::pair<int, int>> Charges(const PlayerSlots& slots)
        {
            std::vector<std::pair<int, int>> charges;
            for (const auto& slot : slots.Slots)
                charges.emplace_back(slot->Delivery, slot->Melt);
            return charges;
        }

        using List = std::vector<std::pair<int, int>>;
    }

    TEST(PlayerSlotsTest, CapsulesMakeSlots)
    {
        Times::Now = 1000;
        PlayerSlots slots;
        slots.InitSlots(4, 3, 1);
        // Of 1 + 4 + 3 = 8 wanted slots only 5 fit, so the three for Melt push out three of the
        // four for Delivery. The third argument adds 1 to Melt in each slot: 2 becomes 3, 0
        // becomes 1 and 5 becomes 6.
        EXPECT_EQ(Charges(slots), (List{{1, 3}, {3, 1}, {0, 6}, {0, 6}, {0, 6}}));
        PlayerSlots other;
        other.InitSlots(2, 1, 0);
        EXPECT_EQ(Charges(other), (List{{1, 2}, {3, 0}, {3, 0}, {0, 5}}));
        other.InitSlots(0, 0, 0);
        EXPECT_EQ(Charges(other), (List{{1, 2}}));
    }

    // A capsule has fallen; what was paid for is not lost with it.
    TEST(PlayerSlotsTest, AnOrderOutlastsItsCapsule)
    {
        Times::Now = 1000;
        PlayerSlots slots;
        slots.InitSlots(1, 1, 0);
        slots.Slots.at(2)->PutOrder(MakeRef<OrderItemResult>());
        slots.Slots.at(2)->Order->Type = EOrderType::Element;
        slots.InitSlots(0, 0, 0);
        // The order sits at index 2, so the empty slot before it stays too, and RemoveOrder(2)
        // further down still finds the order at its old index.
        EXPECT_EQ(Charges(slots), (List{{1, 2}, {0, 0}, {0, 0}}));
        slots.InitSlots(1, 0, 0);
        EXPECT_EQ(Charges(slots), (List{{1, 2}, {3, 0}, {0, 0}})) << "a new capsule comes full";
        slots.InitSlots(0, 0, 0);
        slots.RemoveOrder(2);
        EXPECT_EQ(slots.Slots.size(), 1U);
    }

    TEST(PlayerSlotsTest, OrderTakesASlotAChargeAndItsTime)
    {
        Times::Now = 1000;
        PlayerSlots slots;
        slots.SetSlot(0, 1, 0);
        const auto slot = slots.AddOrder(EOrderType::Ally, AnyItem(EMob::AllyPongo, 10));
        ASSERT_TRUE(slot);
        EXPECT_EQ(slot->Delivery, 0);
        EXPECT_EQ(slot->Order->Finish, Times::Now + 1300);
        EXPECT_EQ(slots.AddOrder(EOrderType::Ally, AnyItem(EMob::AllyPongo, 1)), nullptr);
        EXPECT_EQ(slots.GetOrderedCount(EOrderType::Ally), 10);

        // One second before the finish the order has to stay; it goes at exactly 1300.
        Times::Now += 1299;
        slots.RemoveOrder();
        EXPECT_TRUE(slot->Order);
        ++Times::Now;
        slots.RemoveOrder();
        EXPECT_FALSE(slot->Order);
        EXPECT_EQ(slots.GetFreeSlot(ESlot::Delivery), nullptr);
        // The charge is restored counting from the moment of the order at 1000, not from its
        // finish at 2300.
        Times::Now = 1000 + Times::SlotRestoreSeconds;
        EXPECT_EQ(slots.GetFreeSlot(ESlot::Delivery), slot);
    }

    TEST(PlayerSlotsTest, LargeOrdersTakeTimeToo)
    {
        PlayerSlot slot;
        slot.Delivery = 2;
        EXPECT_EQ(slot.GetOrderTime(10, ESlot::Melt), 600);
        // A delivery takes at least one second for each unit, in small orders and in large ones.
        for (const int quantity : {1, 59, 60, 100})
            EXPECT_GE(slot.GetOrderTime(quantity, ESlot::Delivery), quantity) << quantity;
    }
}
