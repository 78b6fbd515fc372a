/*
 * Passes what the game asks of a body on to the btRigidBody that the physics world holds for it.
 * Live looks that one up anew for each call; while there is none, the velocity reads as zero and
 * pushes are dropped. Each push wakes the body first, since Bullet does not move a sleeping one.
 */
#include "platform/physics/RigidBody.h"

#include "platform/physics/BulletTypes.h"
#include "platform/physics/PhysicsWorld.h"

namespace Trelvane::Platform
{
    void RigidBody::OnEnable()
    {
        auto& world = PhysicsWorld::Current();
        world_ = &world;
        world.Add(*this);
    }

    void RigidBody::OnDisable()
    {
        if (world_)
            world_->Remove(*this);
        solid_ = nullptr;
    }

    void RigidBody::Change()
    {
        if (world_ && solid_)
            world_->Change(*solid_);
    }

    void RigidBody::SetKinematic(bool isKinematic)
    {
        if (std::exchange(IsKinematic, isKinematic) != isKinematic)
            Change();
    }

    btRigidBody* RigidBody::Live() const
    {
        return world_ && solid_ ? solid_->Moving() : nullptr;
    }

    Vector3 RigidBody::Velocity() const
    {
        const auto* body = Live();
        return body ? FromBullet(body->getLinearVelocity()) : Vector3();
    }

    void RigidBody::SetVelocity(Vector3 velocity)
    {
        if (auto* body = Live())
        {
            body->activate();
            body->setLinearVelocity(ToBullet(velocity));
        }
    }

    void RigidBody::AddForce(Vector3 force)
    {
        if (auto* body = Live())
        {
            body->activate();
            body->applyCentralForce(ToBullet(force));
        }
    }

    void RigidBody::AddForceAt(Vector3 force, Vector3 point)
    {
        if (auto* body = Live())
        {
            body->activate();
            // Bullet takes the point as an offset from the centre of mass, along the axes of the
            // world.
            body->applyForce(ToBullet(force), ToBullet(point) - body->getCenterOfMassPosition());
        }
    }

    void RigidBody::AddImpulse(Vector3 impulse)
    {
        if (auto* body = Live())
        {
            body->activate();
            body->applyCentralImpulse(ToBullet(impulse));
        }
    }

    void RigidBody::AddTorque(Vector3 torque)
    {
        if (auto* body = Live())
        {
            body->activate();
            body->applyTorque(ToBullet(torque));
        }
    }

    void RigidBody::AddExplosion(float strength, Vector3 point, float radius, float lift)
    {
        const auto* body = Live();
        if (!body)
            return;
        // Transforms may have been set since the last step; the distance below has to start from
        // where the body is now.
        world_->Follow();
        const auto middle = FromBullet(body->getCenterOfMassPosition());
        const float distance = Vector3::Distance(middle, point);
        if (radius > 0 && distance >= radius)
            return;
        // Lift only bends the direction, as the distance was taken from the point itself: a body 1
        // m beside it, with a lift of 1, flies off at 45 degrees.
        const auto way = middle - (point - Vector3{0, lift, 0});
        const auto direction = way == Vector3::Zero ? Vector3::Up : way.Unit();
        // Strength 8, radius 4 and distance 1 give 8 * (1 - 1/4) = 6. With a radius of 0 the full
        // strength counts at any distance.
        AddImpulse(direction * strength * (radius > 0 ? 1 - distance / radius : 1));
    }

    void RigidBody::MoveTo(Vector3 position)
    {
        GetTransform().SetPosition(position);
    }

    void RigidBody::TurnTo(Quaternion rotation)
    {
        GetTransform().SetRotation(rotation);
    }
}
