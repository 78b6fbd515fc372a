/*
 * Brings colliders into the physics world while they are switched on and builds the Bullet shapes
 * for boxes, spheres and capsules. OnEnable adds the collider and OnDisable removes it; Change and
 * SetTrigger touch the world only while solid_ is set. Box measures with a shape of its own, which
 * is dropped on a change and built again for another scale.
 */
#include "platform/physics/Collider.h"

#include "base/Records.h"
#include "platform/physics/BulletTypes.h"
#include "platform/physics/FlatCollider.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/physics/SpringJoint.h"

namespace Trelvane::Platform
{
    RECORDS(Collider, BoxCollider, SphereCollider, CapsuleCollider, RigidBody, SpringJoint, FlatCollider)

    namespace
    {
        constexpr float Least = 0.001f; // what is flatter can't be met

        // Mirrored and flat sizes become usable: -2 turns into 2, and 0 into 0.001.
        Vector3 Positive(Vector3 size)
        {
            return {std::max(std::abs(size.X), Least), std::max(std::abs(size.Y), Least),
                    std::max(std::abs(size.Z), Least)};
        }
    }

    void Collider::OnEnable()
    {
        auto& world = PhysicsWorld::Current();
        world_ = &world;
        measured_ = nullptr;
        world.Add(*this);
    }

    void Collider::OnDisable()
    {
        if (world_)
            world_->Remove(*this);
        solid_ = nullptr;
    }

    void Collider::Change()
    {
        measured_ = nullptr;
        if (world_ && solid_)
            world_->Change(*solid_);
    }

    void Collider::SetTrigger(bool isTrigger)
    {
        if (IsTrigger == isTrigger)
            return;
        // Noted before the removal, because the same answer decides whether to add it again. The
        // flag changes in between, so the collider leaves as the old kind and returns as the new
        // one.
        const bool isLive = world_ && solid_;
        if (isLive)
            world_->Remove(*this);
        IsTrigger = isTrigger;
        if (isLive)
            world_->Add(*this);
    }

    RigidBody* Collider::Body() const
    {
        for (const auto* object = &GetObject(); object; object = object->Parent())
            if (auto* body = object->GetComponent<RigidBody>(); body && body->IsEnabled())
                return body;
        return nullptr;
    }

    Bounds Collider::Box() const
    {
        const auto scale = GetTransform().WorldScale();
        constexpr float rounding = 1e-8f; // a turn alone changes the last bits of a scale
        // The length is squared, so scales up to 0.0001 apart count as equal.
        if (!measured_ || !solid_ || (scale - measuredScale_).SqrLength() > rounding)
        {
            measured_ = CreateShape(scale);
            measuredScale_ = scale;
        }
        const auto& shape = measured_;
        const auto rotation = GetTransform().Rotation();
        const auto center = GetTransform().Position() + rotation * (Center * scale);
        // Without a shape the answer is a box of no size at the centre.
        if (!shape)
            return {center, {}};
        btVector3 least, greatest;
        shape->getAabb(BulletPose(center, rotation), least, greatest);
        return Bounds::Between(FromBullet(least), FromBullet(greatest));
    }

    Vector3 Collider::Nearest(Vector3 point) const
    {
        return Box().Nearest(point);
    }

    std::unique_ptr<btCollisionShape> BoxCollider::CreateShape(Vector3 scale) const
    {
        // Bullet wants half the edges: a size of 2 scaled by 3 gives 3.
        return std::make_unique<btBoxShape>(ToBullet(Positive(Size * scale) * 0.5f));
    }

    std::unique_ptr<btCollisionShape> SphereCollider::CreateShape(Vector3 scale) const
    {
        const auto size = Positive(scale);
        // A ball can't be stretched, so the largest axis counts: radius 0.5 at scale (1, 2, 3)
        // gives 1.5.
        return std::make_unique<btSphereShape>(std::max(Radius * std::max({size.X, size.Y, size.Z}), Least));
    }

    std::unique_ptr<btCollisionShape> CapsuleCollider::CreateShape(Vector3 scale) const
    {
        const auto size = Positive(scale);
        const float radius = std::max(Radius * std::max(size.X, size.Z), Least);
        // Bullet's height leaves out the round ends: height 2 with radius 0.5 gives 1. Where the
        // ends need more than the whole height it is 0, and a ball remains.
        return std::make_unique<btCapsuleShape>(radius, std::max(Height * size.Y - 2 * radius, 0.0f));
    }
}
