#pragma once

#include <string>
#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"
#include "common/player/goods/AnyItem.h"
#include "common/terra/holding/EOrderType.h"

namespace Trelvane::Common
{
    // An order that a slot is at work on.
    struct OrderItemResult
    {
        AnyItem Item;
        EOrderType Type = EOrderType::None;
        int Finish = 0; // global second
        int Slot = 0;

        FIELDS(Item, Type, Finish, Slot)

        bool IsFinished() const;
        int GetCost() const;
        std::string ToString() const;
    };

    // Makes one order at a time. Each uses up a charge; the charges come back together after 14 hours.
    struct PlayerSlot
    {
        int Restore = 0; // global second from which the charges are filled up
        int Melt = 0;    // for elements and collections
        int MeltMax = 0;
        int Delivery = 0; // for allies and drones
        int DeliveryMax = 0;
        Ref<OrderItemResult> Order;

        FIELDS(Restore, Melt, MeltMax, Delivery, DeliveryMax, Order)

        bool HasOrder() const { return Order && Order->Type != EOrderType::None; }
        bool CanOrder(ESlot kind);
        void RestoreCharges();
        void PutOrder(const Ref<OrderItemResult>& order);

        // Seconds, with the charges that are left.
        int GetOrderTime() const;
        int GetOrderTime(int quantity, ESlot slot) const;

        void TryFinish();
        float RestoreProcent() const; // share of the 14 hours still to wait
        bool IsOff() const { return MeltMax == 0 && DeliveryMax == 0; }
        std::string ToString() const;
    };

    // The production slots that the capsules of a player give him.
    struct PlayerSlots
    {
        std::vector<Ref<PlayerSlot>> Slots;

        FIELDS(Slots)

        int GetFreeSlotsCount(ESlot type);
        Ref<PlayerSlot> GetFreeSlot(ESlot type);

        // The slot that took the order, or none.
        Ref<PlayerSlot> AddOrder(EOrderType type, const AnyItem& item);
        void RemoveOrder(int slot);
        void RemoveOrder(); // all that are finished

        void SetSlot(int index, int delivery, int melt);
        void InitSlots(int harvesters, int radars, int addMeltSlots);

        bool IsMelting() const;
        int GetOrderedCount(EOrderType type) const;
        std::string ToString() const;

    private:
        void DropIdleSlots();
    };
}
