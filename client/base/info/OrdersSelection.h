#pragma once

#include <string>

#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    enum class ECurrency : int;
    enum class EMob : int;
    enum class EOrderType : int;
    struct PlayerSlot;
}

namespace Trelvane::Client
{
    // Short questions in a bubble over the hero, and the orders that one tap places.
    struct OrdersSelection
    {
        static constexpr const char* RewardColor = "8cf";

        static inline bool CanDelivery = false;   // drones are offered now and then
        static inline float OrderDronDelay = 300; // but not before this engine time
        static inline bool IsFirstWaveAsked = false;

        static void TryShow();
        static bool IsDelyverySlot();
        static int GetDronsMax(ECurrency d); // that the gold buys, in one order
        static int GetAlliesMax(EMob a);
        static bool OrderDrons(); // as many as can be of those that he has fewest of
        static bool OrderAllies();
        static int TimeOfNext(const PlayerSlot& slot, EOrderType type, int count); // seconds
        static void Announce(int count, const std::string& name); // what was ordered, and when it comes
        static void ShowDeliveryDron();
        static void ShowTitan();
        static void ShowStartBattle(Transform& from);
    };
}
