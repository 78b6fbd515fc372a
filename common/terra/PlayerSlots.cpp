/*
 * Defines the members of three types: OrderItemResult, the single PlayerSlot that accepts such an
 * order by Ref, and PlayerSlots, which gives slots out by Ref. NOT_BUILT stands in the void
 * methods and NOT_BUILT_VALUE in those with a result.
 */
#include "common/terra/PlayerSlots.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    bool OrderItemResult::IsFinished() const
    {
        NOT_BUILT_VALUE;
    }

    int OrderItemResult::GetCost() const
    {
        NOT_BUILT_VALUE;
    }

    std::string OrderItemResult::ToString() const
    {
        NOT_BUILT_VALUE;
    }

    bool PlayerSlot::CanOrder(ESlot kind)
    {
        NOT_BUILT_VALUE;
    }

    void PlayerSlot::RestoreCharges()
    {
        NOT_BUILT;
    }

    void PlayerSlot::PutOrder(const Ref<OrderItemResult>& order)
    {
        NOT_BUILT;
    }

    int PlayerSlot::GetOrderTime() const
    {
        NOT_BUILT_VALUE;
    }

    // This overload takes the quantity and slot kind from the caller, while the one above needs
    // only the slot itself. Both are const, so asking for a time needs no modifiable slot.
    int PlayerSlot::GetOrderTime(int quantity, ESlot slot) const
    {
        NOT_BUILT_VALUE;
    }

    void PlayerSlot::TryFinish()
    {
        NOT_BUILT;
    }

    float PlayerSlot::RestoreProcent() const
    {
        NOT_BUILT_VALUE;
    }

    std::string PlayerSlot::ToString() const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerSlots::GetFreeSlotsCount(ESlot type)
    {
        NOT_BUILT_VALUE;
    }

    Ref<PlayerSlot> PlayerSlots::GetFreeSlot(ESlot type)
    {
        NOT_BUILT_VALUE;
    }

    // The type and the item are passed apart, so the caller has to keep the two in agreement.
    Ref<PlayerSlot> PlayerSlots::AddOrder(EOrderType type, const AnyItem& item)
    {
        NOT_BUILT_VALUE;
    }

    // Two overloads share this name: with an index it concerns one given slot, and without one the
    // call names no slot at all. Leaving out the argument still compiles.
    void PlayerSlots::RemoveOrder(int slot)
    {
        NOT_BUILT;
    }

    void PlayerSlots::RemoveOrder()
    {
        NOT_BUILT;
    }

    // All three parameters are int, so their order is the only thing that tells index, delivery
    // and melt apart. The same holds for InitSlots below.
    void PlayerSlots::SetSlot(int index, int delivery, int melt)
    {
        NOT_BUILT;
    }

    void PlayerSlots::InitSlots(int harvesters, int radars, int addMeltSlots)
    {
        NOT_BUILT;
    }

    bool PlayerSlots::IsMelting() const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerSlots::GetOrderedCount(EOrderType type) const
    {
        NOT_BUILT_VALUE;
    }

    std::string PlayerSlots::ToString() const
    {
        NOT_BUILT_VALUE;
    }
}
