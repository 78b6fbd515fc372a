/*
 * Pulls the two ends of a stretched spring together in each step of the physics, by a force that
 * grows with the stretch and with the speed at which the bodies part.
 */
#include "platform/physics/SpringJoint.h"

#include "platform/time/Clock.h"

namespace Trelvane::Platform
{
    void SpringJoint::OnPhysicsStep()
    {
        auto* own = GetComponent<RigidBody>();
        if (!own)
            return;
        const auto from = GetTransform().ToWorld(Anchor);
        const auto to = Body ? Body->GetTransform().ToWorld(OtherAnchor) : OtherAnchor;
        const auto way = to - from;
        const float stretch = way.Length() - Length;
        if (stretch <= 0)
            return;

        // A spring that is too hard for the pace of the steps would throw its body ever farther.
        const float mass = Body && !Body->IsKinematic ? std::min(own->Mass, Body->Mass) : own->Mass;
        // The lighter body sets both limits, a kinematic other one left aside: 1 kg and a step of
        // 0.02 s would give 625 newtons a metre and 25 for each metre a second.
        const float hardest = mass / (4 * Clock::PhysicsStep * Clock::PhysicsStep);
        const float strongest = mass / (2 * Clock::PhysicsStep);
        const auto direction = way.Unit();
        const auto speed = (Body ? Body->Velocity() : Vector3()) - own->Velocity();
        const auto force = direction * (stretch * std::min(Strength, hardest) +
                                        Vector3::Dot(speed, direction) * std::min(Damping, strongest));
        own->AddForceAt(force, from);
        if (Body)
            Body->AddForceAt(-force, to);
    }
}
