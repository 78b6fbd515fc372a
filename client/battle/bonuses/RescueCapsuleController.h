#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct Person;

    // The player's emergency heal: a capsule drops onto the hero, shields him meanwhile and mends him as it lands.
    struct RescueCapsuleController : Component
    {
        static constexpr float ShieldSeconds = 2;

        Required<Object> Fx, FxMin; // of the landing; the second for the plain way of drawing
        Link<Transform> Target;

        FIELDS_AFTER(Component, Fx, FxMin)
        OPERATIONS(&RescueCapsuleController::OnLandingFinish, &RescueCapsuleController::OnFlyEnd)

        static bool LandResequeCapsule(); // for a heal box; without one the shop opens
        static void LandResqueCapsuleFree();
        static void LandResqueCapsuleFree(Person& target);

        // Called by its clip.
        void OnLandingFinish();
        void OnFlyEnd() { DestroyObject(); }
    };
}
