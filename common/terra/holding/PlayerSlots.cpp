/*
 * Runs a player's order slots: a slot holds one order at a time and two kinds of charges, melt and
 * delivery, which are refilled together after a wait. AddOrder finds a slot that CanOrder accepts,
 * and PutOrder takes a charge and sets the finish time. RemoveOrder clears one slot by index, or
 * those whose time is up. Orders remember the index of their slot, so slots are dropped from the
 * back alone.
 */
#include "common/terra/holding/PlayerSlots.h"

#include <algorithm>

#include <fmt/format.h>

#include "common/player/Times.h"
#include "common/util/CollectionsExtensions.h"
#include "common/util/EnumsExtensions.h"

namespace Trelvane::Common
{
    // ---- an order ----

    bool OrderItemResult::IsFinished() const
    {
        return Finish < Times::Now;
    }

    int OrderItemResult::GetCost() const
    {
        // A melt costs half its count plus one: 1 costs 1, while 4 and 5 both cost 3.
        return EnumsExtensions::GetSlotType(Type) == ESlot::Melt ? Item.Count / 2 + 1 : Item.Count;
    }

    std::string OrderItemResult::ToString() const
    {
        return fmt::format("Type: {0}, SecondsToFinishOrder:{1}, Quantity:{2}", NameOf(Type),
                           Times::GlobalSecondsFromNow(Finish), Item.Count);
    }

    // ---- a slot ----

    bool PlayerSlot::CanOrder(ESlot kind)
    {
        if (HasOrder())
            return false;
        // Refilling first lets a slot whose wait is over take an order at once; this is why a mere
        // question can change the slot.
        RestoreCharges();
        return (kind == ESlot::Melt ? Melt : Delivery) > 0;
    }

    void PlayerSlot::RestoreCharges()
    {
        if (Times::Now < Restore || (Melt >= MeltMax && Delivery >= DeliveryMax))
            return;
        // Both charges jump to their maximum together, and the next wait runs from this call, not
        // from the old Restore.
        Melt = MeltMax;
        Delivery = DeliveryMax;
        Restore = Times::After(Times::SlotRestoreSeconds);
    }

    void PlayerSlot::PutOrder(const Ref<OrderItemResult>& order)
    {
        RestoreCharges();
        // The charge is not checked here, so CanOrder has to come first. It must be taken, and
        // Order set, before GetOrderTime, which reads both.
        --(EnumsExtensions::GetSlotType(order->Type) == ESlot::Melt ? Melt : Delivery);
        Order = order;
        Order->Finish = Times::After(GetOrderTime());
    }

    int PlayerSlot::GetOrderTime() const
    {
        return Order ? GetOrderTime(Order->Item.Count, EnumsExtensions::GetSlotType(Order->Type)) : 0;
    }

    int PlayerSlot::GetOrderTime(int quantity, ESlot slot) const
    {
        if (slot == ESlot::Melt)
            return Times::OrderTimeFor1Melt * quantity;
        // A large order is cheaper by the piece, though never free. A slot that is used up works slower.
        const int time = std::max(Times::OrderTimeFor1 - quantity, 1);
        // Below 2 remaining charges, a missing one adds 80 percent. If OrderTimeFor1 were 60, an
        // order of 10 would have time 50; with one charge left that makes 10 * (50 + 40) = 900,
        // with two or more 500.
        return quantity * (time + 8 * time * std::max(2 - Melt - Delivery, 0) / 10);
    }

    void PlayerSlot::TryFinish()
    {
        if (!Order || Times::Now < Order->Finish)
            return;
        Order = nullptr;
        RestoreCharges();
    }

    float PlayerSlot::RestoreProcent() const
    {
        const auto left = static_cast<float>(Times::GlobalSecondsFromNow(Restore));
        // A fraction, not a percentage: it falls from 1 after a refill to 0 when the wait is over,
        // and ToString multiplies it by 100.
        return std::max(left / Times::SlotRestoreSeconds, 0.0F);
    }

    std::string PlayerSlot::ToString() const
    {
        return fmt::format("[Melt: {0}/{1}, Delivery: {2}/{3} {4:.3f}%, Restore={5}, Order: {6}]", Melt, MeltMax,
                           Delivery, DeliveryMax, RestoreProcent() * 100, Times::GlobalSecondsFromNow(Restore),
                           Order ? Order->ToString() : "");
    }

    // ---- all slots ----

    int PlayerSlots::GetFreeSlotsCount(ESlot type)
    {
        return static_cast<int>(
            std::ranges::count_if(Slots, [type](const auto& slot) { return slot->CanOrder(type); }));
    }

    Ref<PlayerSlot> PlayerSlots::GetFreeSlot(ESlot type)
    {
        return CollectionsExtensions::Find(Slots, [type](const auto& slot) { return slot->CanOrder(type); });
    }

    Ref<PlayerSlot> PlayerSlots::AddOrder(EOrderType type, const AnyItem& item)
    {
        const auto slot = GetFreeSlot(EnumsExtensions::GetSlotType(type));
        if (!slot)
            return nullptr;
        auto order = MakeRef<OrderItemResult>();
        order->Item = item;
        order->Type = type;
        order->Slot = static_cast<int>(std::ranges::find(Slots, slot) - Slots.begin());
        slot->PutOrder(order);
        return slot;
    }

    void PlayerSlots::RemoveOrder(int slot)
    {
        // A bad index throws, a negative one too, since it turns into a huge size_t.
        Slots.at(static_cast<size_t>(slot))->Order = nullptr;
        DropIdleSlots();
    }

    void PlayerSlots::RemoveOrder()
    {
        for (const auto& slot : Slots)
            slot->TryFinish();
    }

    void PlayerSlots::SetSlot(int index, int delivery, int melt)
    {
        const bool isKnown = index < static_cast<int>(Slots.size());
        // An unknown index adds one slot at the end, so new indexes must come in rising order
        // without gaps.
        const auto& slot = isKnown ? Slots[static_cast<size_t>(index)] : Slots.emplace_back(MakeRef<PlayerSlot>());
        slot->DeliveryMax = delivery;
        slot->MeltMax = melt;
        // Until Restore is due the charges keep their old values, whatever the new maxima.
        slot->RestoreCharges();
    }

    void PlayerSlots::InitSlots(int harvesters, int radars, int addMeltSlots)
    {
        constexpr int maxSlotAdd = 4;
        if (harvesters + radars > maxSlotAdd)
        {
            // 3 harvesters and 2 radars become 1 and 3; 0 and 5 become 0 and 4.
            harvesters = std::min(harvesters, 1);
            radars = maxSlotAdd - harvesters;
        }
        int index = 0;
        SetSlot(index++, 1, addMeltSlots + 2);
        for (int i = 0; i < harvesters; ++i)
            SetSlot(index++, 3, addMeltSlots);
        for (int i = 0; i < radars; ++i)
            SetSlot(index++, 0, addMeltSlots + 5);
        // Surplus slots lose their charges but are not erased here, as they may still hold an
        // order.
        for (auto slot = Slots.begin() + index; slot != Slots.end(); ++slot)
            (*slot)->Melt = (*slot)->MeltMax = (*slot)->Delivery = (*slot)->DeliveryMax = (*slot)->Restore = 0;
        DropIdleSlots();
    }

    // One that no capsule gives any more stays until the goods that are paid for have been taken out of it.
    void PlayerSlots::DropIdleSlots()
    {
        // Rests on the order of EOrderType: an order of type BlockDelivery or later does not hold
        // its slot and goes with it.
        const auto hasGoods = [](const PlayerSlot& slot)
        { return slot.HasOrder() && slot.Order->Type < EOrderType::BlockDelivery; };
        // Removing a slot from the middle would shift the index kept in Order->Slot. A slot that
        // stays therefore also keeps the idle ones before it.
        while (!Slots.empty() && Slots.back()->IsOff() && !hasGoods(*Slots.back()))
            Slots.pop_back();
    }

    bool PlayerSlots::IsMelting() const
    {
        return std::ranges::any_of(
            Slots, [](const auto& slot)
            { return slot->Order && EnumsExtensions::GetSlotType(slot->Order->Type) == ESlot::Melt; });
    }

    int PlayerSlots::GetOrderedCount(EOrderType type) const
    {
        // Adds up pieces, not orders; a finished order still counts until it is removed.
        int count = 0;
        for (const auto& slot : Slots)
            if (slot->Order && slot->Order->Type == type)
                count += slot->Order->Item.Count;
        return count;
    }

    std::string PlayerSlots::ToString() const
    {
        std::string text;
        for (const auto& slot : Slots)
            text += (text.empty() ? "" : "\n") + slot->ToString();
        return text;
    }
}
