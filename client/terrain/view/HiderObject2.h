#pragma once

#include "base/Event.h"
#include "platform/objects/Component.h"
#include "platform/physics/ContactHandlers.h"

namespace Trelvane::Client
{
    // Hands on what comes into the trigger on its object and what leaves it.
    struct AngleDetectorMessageResender final : Component, ITriggerHandler
    {
        Event<Collider&> OnDetectorEnter, OnDetectorLeave;

        void OnTriggerEnter(Collider& other) override { OnDetectorEnter(other); }
        void OnTriggerLeave(Collider& other) override { OnDetectorLeave(other); }
    };

    // Hides the ceilings over the hero's head: one trigger feels the storey under his feet, the other what is above.
    struct HiderObject2 final : Component
    {
        Required<AngleDetectorMessageResender> BottomColider, TopCollider;

        FIELDS_AFTER(Component, BottomColider, TopCollider)

        int CurrentPlayerFloor = -1;

        void OnWake() override;

    private:
        void OnTopDetectorEnter(Collider& other);
    };
}
