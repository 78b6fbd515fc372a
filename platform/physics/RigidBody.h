#pragma once

#include "platform/objects/Component.h"

class btRigidBody;

namespace Trelvane::Platform
{
    class PhysicsWorld;
    struct Solid;

    // Lets its object fall, bounce and be pushed, with all colliders below it as one shape. A kinematic one is moved by
    // the game alone: it pushes others and can't be pushed.
    class RigidBody final : public Component
    {
    public:
        FIELDS_AFTER(Component, Mass, UsesGravity, IsKinematic, Drag, AngularDrag, Bounce, Friction, IsUpright)

        // Whoever changes a field of a live body calls Change afterwards.
        float Mass = 1;
        bool UsesGravity = true;
        bool IsKinematic = false;
        float Drag = 0; // the part of its speed that it loses in a second
        float AngularDrag = 0.05f;
        float Bounce = 0;
        float Friction = 0.6f;
        bool IsUpright = false; // does not turn by itself

        void Change();
        void SetKinematic(bool isKinematic);

        Vector3 Velocity() const; // metres a second
        void SetVelocity(Vector3 velocity);
        bool IsAtRest() const { return Velocity().SqrLength() < 0.001f; }

        // Forces last for the next step of the physics; an impulse changes the speed at once.
        void AddForce(Vector3 force);
        void AddForceAt(Vector3 force, Vector3 point);
        void AddImpulse(Vector3 impulse);
        void AddTorque(Vector3 torque);

        // An impulse away from the point, weaker towards the radius; `lift` moves the point so far down.
        void AddExplosion(float strength, Vector3 point, float radius, float lift = 0);

        void MoveTo(Vector3 position);
        void TurnTo(Quaternion rotation);

        void OnEnable() override;
        void OnDisable() override;

    private:
        friend class PhysicsWorld;

        btRigidBody* Live() const; // nullptr while it is switched off

        Link<PhysicsWorld> world_;
        Solid* solid_ = nullptr;
    };
}
