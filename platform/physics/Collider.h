#pragma once

#include <memory>

#include "platform/maths/Bounds.h"
#include "platform/objects/Component.h"

class btCollisionShape;

namespace Trelvane::Platform
{
    class PhysicsWorld;
    class RigidBody;
    struct Solid;

    // A shape that rays and other colliders meet, in the space of its object. It belongs to the nearest body above it;
    // without one it stands where it is, and may be moved all the same. A trigger stops nobody: it only tells who
    // comes and goes.
    class Collider : public Component
    {
    public:
        FIELDS_AFTER(Component, Center, IsTrigger)

        // Whoever changes a field of a live collider calls Change afterwards.
        Vector3 Center;
        bool IsTrigger = false;

        void Change();
        void SetTrigger(bool isTrigger);

        Bounds Box() const;                   // in the world, also while it is switched off
        Vector3 Nearest(Vector3 point) const; // on its box
        RigidBody* Body() const;
        int Number() const { return number_; } // in the order of switching on

        void OnEnable() override;
        void OnDisable() override;

    protected:
        friend class PhysicsWorld;

        // Of its size in a world that scales it so; nullptr when it has none.
        virtual std::unique_ptr<btCollisionShape> CreateShape(Vector3 scale) const = 0;

    private:
        Link<PhysicsWorld> world_;
        Solid* solid_ = nullptr; // what it is a part of while it is switched on
        int number_ = 0;
        mutable std::shared_ptr<btCollisionShape> measured_; // for Box, while it is switched on
        mutable Vector3 measuredScale_;
    };

    class BoxCollider final : public Collider
    {
    public:
        FIELDS_AFTER(Collider, Size)

        Vector3 Size{1, 1, 1};

    protected:
        std::unique_ptr<btCollisionShape> CreateShape(Vector3 scale) const override;
    };

    class SphereCollider final : public Collider
    {
    public:
        FIELDS_AFTER(Collider, Radius)

        float Radius = 0.5f;

    protected:
        std::unique_ptr<btCollisionShape> CreateShape(Vector3 scale) const override;
    };

    // Upright, with round ends.
    class CapsuleCollider final : public Collider
    {
    public:
        FIELDS_AFTER(Collider, Radius, Height)

        float Radius = 0.5f;
        float Height = 2; // with its ends

    protected:
        std::unique_ptr<btCollisionShape> CreateShape(Vector3 scale) const override;
    };
}
