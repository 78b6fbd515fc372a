#pragma once

#include "platform/objects/Component.h"
#include "platform/physics/ContactHandlers.h"

namespace Trelvane::Platform
{
    class RigidBody;
}

namespace Trelvane::Client
{
    // Lets its object fall for as long as it is on it, and counts what it meets beside others of its kind.
    struct CollisionLovec final : Component, IContactHandler
    {
        int Collisions = 0;
        Link<RigidBody> Rigidbody;

        FIELDS_AFTER(Component)

        void OnContactBegin(const Contact& contact) override;
        void OnWake() override;
        void OnDestroy() override;
    };
}
