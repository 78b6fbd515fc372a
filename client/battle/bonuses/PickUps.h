#pragma once

#include "platform/objects/Transform.h"
#include "platform/physics/Collider.h"

namespace Trelvane::Client
{
    // What coins and dropped items have in common.
    struct PickUps
    {
        static constexpr const char* DropSound = "star V2";
        static constexpr const char* TakeSound = "star";

        static void Offer(Transform& thing); // to the hero's autopilot
        static void Withdraw(const Transform& thing);
        static bool CanTake(const Collider& toucher); // he is of the player's side
        static void Play(const char* sound);
    };
}
