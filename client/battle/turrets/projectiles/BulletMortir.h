#pragma once

#include <functional>

#include "base/Event.h"
#include "platform/objects/Component.h"
#include "platform/physics/ContactHandlers.h"

namespace Trelvane::Client
{
    // A shell or a grenade: it flies in an arc over everything and bursts where it comes down.
    struct BulletMortir : Component, ITriggerHandler
    {
        Event<Collider&> OnCollision; // on its way, if its template has a trigger

        FIELDS_AFTER(Component)

        void Throw(Vector3 to, float height, float seconds, std::function<void(Vector3)> onLanded); // then it is gone

        void OnTriggerEnter(Collider& other) override { OnCollision(other); }
    };

    // Marks a thing that flies.
    struct Projectile : Component
    {
        FIELDS_AFTER(Component)
    };
}
