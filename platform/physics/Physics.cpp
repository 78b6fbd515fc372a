/*
 * Finds out what a ray, a moving ball or box, or a resting one meets among the colliders of the
 * physics world. Rays and sweeps first get a direction of length 1 and a finite length;
 * PhysicsWorld::VisitWay then names the parts near the way, each part is tested alone, and the
 * hits come back as the nearest one or as a sorted list. Overlap questions go straight to
 * PhysicsWorld::Touching. Nothing is kept between calls but the listeners of OnTap.
 */
#include "platform/physics/Physics.h"

#include "platform/physics/BulletTypes.h"
#include "platform/physics/PhysicsWorld.h"

namespace Trelvane::Platform
{
    Event<const Hit&> Physics::OnTap;

    namespace
    {
        constexpr float Farthest = 100000; // in single precision nothing can be met beyond it

        // The parts are placed from the origin of the object, while Bullet's body has its own
        // origin in the solid's Middle, so that is taken off first. With a Middle at x = 2, a part
        // at x = 3 lies at x = 1 within the body.
        btTransform PoseOf(const Solid& solid, const Solid::Part& part)
        {
            return solid.Own->getWorldTransform() * BulletPose(part.Position - solid.Middle, part.Rotation);
        }

        // The stretch of a sweep on which a box may meet another one, with a little room at both ends: over long
        // distances Bullet's own searches are not exact.
        struct Stretch
        {
            float From, To;

            bool IsEmpty() const { return From >= To; }
        };

        // Cuts the way against the box of the shape, one axis after another. The box is grown by
        // half the size of what is swept, so that the sweep can be treated as a point. A ray along
        // X from 0 against a box from 9 to 11 gives 8.9 to 11.1; with a length of 5 the end falls
        // before the beginning, and the stretch is empty.
        Stretch StretchAt(const btCollisionShape& shape, const btTransform& pose, const Ray& way, float length,
                          Vector3 halfSize)
        {
            constexpr float Room = 0.1f;
            btVector3 least, greatest;
            shape.getAabb(pose, least, greatest);
            const auto from = FromBullet(least) - halfSize, to = FromBullet(greatest) + halfSize;
            Stretch stretch{0, length};
            for (const auto axis : {&Vector3::X, &Vector3::Y, &Vector3::Z})
            {
                const float start = way.From.*axis, speed = way.Direction.*axis;
                if (std::abs(speed) < 1e-7f)
                {
                    if (start < from.*axis - Room || start > to.*axis + Room)
                        return {0, 0};
                    continue;
                }
                const float a = (from.*axis - start) / speed, b = (to.*axis - start) / speed;
                stretch.From = std::max(stretch.From, std::min(a, b) - Room);
                stretch.To = std::min(stretch.To, std::max(a, b) + Room);
            }
            return stretch;
        }

        struct RayAnswer final : btCollisionWorld::RayResultCallback
        {
            btScalar addSingleResult(btCollisionWorld::LocalRayResult& result, bool) override
            {
                Normal = result.m_hitNormalLocal; // Bullet turns it into the world before
                IsHit = true;
                // Returning the fraction makes Bullet ignore what is farther away, so the last
                // answer kept is the nearest.
                return m_closestHitFraction = result.m_hitFraction;
            }

            btVector3 Normal;
            bool IsHit = false;
        };

        struct SweepAnswer final : btCollisionWorld::ConvexResultCallback
        {
            btScalar addSingleResult(btCollisionWorld::LocalConvexResult& result, bool) override
            {
                Normal = result.m_hitNormalLocal;
                Point = result.m_hitPointLocal;
                IsHit = true;
                return m_closestHitFraction = result.m_hitFraction;
            }

            btVector3 Normal, Point;
            bool IsHit = false;
        };

        // A direction of another length than 1 is taken too.
        Ray Straight(const Ray& ray)
        {
            return {ray.From, ray.Direction.Unit()};
        }

        // Bullet feels its way to a box step by step, and misses a large one. From inside there is no hit.
        std::optional<Hit> MeetBox(const btBoxShape& box, const btTransform& pose, const Ray& way, float length)
        {
            // Into the frame of the box, where its faces lie on the axes. A vector times the basis
            // is turned by the inverse rotation; nothing is scaled, so distances stay those of the
            // world.
            const btVector3 from = pose.invXform(ToBullet(way.From)), along = ToBullet(way.Direction) * pose.getBasis();
            // Bullet stores a box less its collision margin; this is the full half size.
            const btVector3 half = box.getHalfExtentsWithMargin();
            Stretch inside{0, length};
            int face = -1;
            for (int axis = 0; axis < 3; ++axis)
            {
                if (std::abs(along[axis]) < 1e-7f)
                {
                    if (std::abs(from[axis]) > half[axis])
                        return std::nullopt;
                    continue;
                }
                // The way leaves by this face and enters by the opposite one. From -5 in direction
                // +1 with a half size of 1, it enters at 4 and leaves at 6.
                const float side = std::copysign(half[axis], along[axis]);
                if (const float enters = (-side - from[axis]) / along[axis]; enters >= inside.From)
                {
                    inside.From = enters;
                    face = axis;
                }
                inside.To = std::min(inside.To, (side - from[axis]) / along[axis]);
            }
            // No face means that the start is inside the box or already past it; the other case is
            // a miss, or a box beyond the length.
            if (face < 0 || inside.From > inside.To)
                return std::nullopt;
            const btVector3 normal = pose.getBasis().getColumn(face) * (along[face] > 0 ? -1.0f : 1.0f);
            return Hit{{}, way.At(inside.From), FromBullet(normal), inside.From};
        }

        // Calls found once for each part that is met, in no order of distance; the callers choose
        // or sort.
        template <class Found>
        void Meet(const Ray& way, const Search& search, Found found)
        {
            // The length is infinite by default, and infinity times a zero in the direction would
            // not be a number.
            const float length = std::min(search.Length, Farthest);
            const auto visit = [&](const Solid& solid, const Solid::Part& part)
            {
                const auto pose = PoseOf(solid, part);
                if (part.Shape->getShapeType() == BOX_SHAPE_PROXYTYPE)
                {
                    if (const auto hit = MeetBox(static_cast<const btBoxShape&>(*part.Shape), pose, way, length))
                        found(Hit{part.Who, hit->Point, hit->Normal, hit->Distance});
                    return;
                }
                const auto stretch = StretchAt(*part.Shape, pose, way, length, {});
                if (stretch.IsEmpty())
                    return;
                const btTransform from(btQuaternion::getIdentity(), ToBullet(way.At(stretch.From)));
                const btTransform to(btQuaternion::getIdentity(), ToBullet(way.At(stretch.To)));
                RayAnswer answer;
                // The part's shape is tested, not the whole compound, so it is clear whose hit it
                // is.
                btCollisionWorld::rayTestSingle(from, to, solid.Own.get(), part.Shape.get(), pose, answer);
                if (!answer.IsHit)
                    return;
                // The fraction belongs to the shortened stretch: halfway between 8.9 and 11.1 is a
                // distance of 10.
                const float distance = std::lerp(stretch.From, stretch.To, answer.m_closestHitFraction);
                found(Hit{part.Who, way.At(distance), FromBullet(answer.Normal), distance});
            };
            PhysicsWorld::Current().VisitWay(way, length, {}, search, visit);
        }

        void Sort(std::vector<Hit>& hits)
        {
            std::ranges::stable_sort(hits, {}, &Hit::Distance);
        }

        void Sweep(const Ray& way, btConvexShape& shape, Quaternion rotation, std::vector<Hit>& hits,
                   const Search& search)
        {
            hits.clear();
            const float length = std::min(search.Length, Farthest);
            auto& world = PhysicsWorld::Current();
            // What is touched at the start has no first point of contact; it is given the start as
            // its point and the reverse direction as its normal.
            const auto touching = world.Touching(shape, way.From, rotation, search);
            for (auto* collider : touching)
                hits.push_back({collider, way.From, -way.Direction, 0});

            btVector3 least, greatest;
            // The box of the turned shape: a cube with sides of 2, turned by 45 degrees about one
            // axis, has a half size of about 1.4 on the other two.
            shape.getAabb(BulletPose({}, rotation), least, greatest);
            const auto halfSize = FromBullet(greatest - least) * 0.5f;
            const auto visit = [&](const Solid& solid, const Solid::Part& part)
            {
                if (std::ranges::find(touching, part.Who) != touching.end())
                    return;
                const auto pose = PoseOf(solid, part);
                const auto stretch = StretchAt(*part.Shape, pose, way, length, halfSize);
                if (stretch.IsEmpty())
                    return;
                SweepAnswer answer;
                btCollisionWorld::objectQuerySingle(&shape, BulletPose(way.At(stretch.From), rotation),
                                                    BulletPose(way.At(stretch.To), rotation), solid.Own.get(),
                                                    part.Shape.get(), pose, answer, 0);
                if (answer.IsHit)
                    hits.push_back({part.Who, FromBullet(answer.Point), FromBullet(answer.Normal),
                                    std::lerp(stretch.From, stretch.To, answer.m_closestHitFraction)});
            };
            world.VisitWay(way, length, halfSize, search, visit);
            Sort(hits);
        }
    }

    std::optional<Hit> Physics::Cast(const Ray& ray, const Search& search)
    {
        std::optional<Hit> nearest;
        Meet(Straight(ray), search,
             [&](Hit hit)
             {
                 if (!nearest || hit.Distance < nearest->Distance)
                     nearest = std::move(hit);
             });
        return nearest;
    }

    void Physics::CastAll(const Ray& ray, std::vector<Hit>& hits, const Search& search)
    {
        hits.clear();
        Meet(Straight(ray), search, [&](Hit hit) { hits.push_back(std::move(hit)); });
        Sort(hits);
    }

    std::optional<Hit> Physics::Between(Vector3 from, Vector3 to, LayerMask layers)
    {
        // The length ends the search at the second point, so nothing behind it counts. The
        // difference needs no unit length here, as Cast sees to that.
        return Cast({from, to - from}, {.Length = Vector3::Distance(from, to), .Layers = layers});
    }

    std::optional<Hit> Physics::Ground(Vector3 point, LayerMask layers, float above)
    {
        // With 20 above, a point at height 5 is searched from 25 down to -25. The nearest hit
        // wins, so anything between the start and the point comes before the ground below.
        return Cast({point + Vector3::Up * above, -Vector3::Up}, {.Length = 50, .Layers = layers});
    }

    void Physics::CastSphere(const Ray& ray, float radius, std::vector<Hit>& hits, const Search& search)
    {
        btSphereShape shape(radius);
        Sweep(Straight(ray), shape, {}, hits, search);
    }

    void Physics::CastBox(const Ray& ray, Vector3 size, Quaternion rotation, std::vector<Hit>& hits,
                          const Search& search)
    {
        btBoxShape shape(ToBullet(size * 0.5f));
        Sweep(Straight(ray), shape, rotation, hits, search);
    }

    std::vector<Collider*> Physics::Touching(Vector3 center, float radius, const Search& search)
    {
        btSphereShape shape(radius);
        return PhysicsWorld::Current().Touching(shape, center, {}, search);
    }

    std::vector<Collider*> Physics::Touching(const Bounds& box, Quaternion rotation, const Search& search)
    {
        btBoxShape shape(ToBullet(box.Size * 0.5f));
        return PhysicsWorld::Current().Touching(shape, box.Center, rotation, search);
    }

    // True means that something was hit, even if no object answers. The listeners of OnTap hear of
    // it before the object does.
    bool Physics::Tap(const Ray& ray, const Search& search)
    {
        const auto hit = Cast(ray, search);
        if (!hit)
            return false;
        OnTap(*hit);
        if (hit->Collider) // a listener may have removed it
            if (auto* answering = hit->Collider->GetComponentAbove<ITapHandler>())
                answering->OnTap();
        return true;
    }
}
