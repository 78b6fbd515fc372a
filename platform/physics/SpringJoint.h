#pragma once

#include "platform/physics/RigidBody.h"

namespace Trelvane::Platform
{
    // Holds the body of its object near another one, or near a point of the world, as a rubber band does.
    class SpringJoint final : public Component
    {
    public:
        FIELDS_AFTER(Component, Body, Anchor, OtherAnchor, Strength, Damping, Length)

        Link<RigidBody> Body; // the other one; none: OtherAnchor is a point of the world
        Vector3 Anchor;       // in the space of this object
        Vector3 OtherAnchor;  // in the space of the other
        float Strength = 10;  // newtons for each metre beyond its length
        float Damping = 0.2f; // newtons for each metre a second
        float Length = 0;     // up to here it hangs loose

        void OnPhysicsStep() override;
    };
}
