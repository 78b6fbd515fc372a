/*
 * Keeps a Bullet world in step with the colliders and rigid bodies of the scene. Each of Bullet's
 * objects belongs to a solid: a rigid body with the colliders below it, or a single collider.
 * Build makes the Bullet object anew when a solid's shape or role changes, and Enter and Leave put
 * it into the world and take it out. Step lets the solids follow their transforms, runs Bullet,
 * writes the results back and then reports the touches. Searches call Follow first, so that they
 * see movements made since the last step.
 */
#include "platform/physics/PhysicsWorld.h"

#include "platform/maths/Maths.h"
#include "platform/physics/BulletTypes.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Platform
{
    namespace
    {
        // What never moves is compared with what does, and not with its like.
        enum EGroup
        {
            Still = 1,
            Moving = 2
        };
    }

    Solid::Solid(Transform& place, RigidBody* body) : Place(place), Body(body) {}

    Solid::~Solid() = default;

    btRigidBody* Solid::Moving() const
    {
        return Body ? static_cast<btRigidBody*>(Own.get()) : nullptr;
    }

    PhysicsWorld& PhysicsWorld::Current()
    {
        return FrameLoop::Hub().GetObject().GetOrAddComponent<PhysicsWorld>();
    }

    PhysicsWorld::PhysicsWorld()
        : configuration_(std::make_unique<btDefaultCollisionConfiguration>()),
          dispatcher_(std::make_unique<btCollisionDispatcher>(configuration_.get())),
          broadphase_(std::make_unique<btDbvtBroadphase>()),
          solver_(std::make_unique<btSequentialImpulseConstraintSolver>()),
          world_(std::make_unique<btDiscreteDynamicsWorld>(dispatcher_.get(), broadphase_.get(), solver_.get(),
                                                           configuration_.get()))
    {
        world_->setGravity({0, -9.81f, 0});
        world_->setForceUpdateAllAabbs(false); // the boxes of what moves are kept fresh by Follow
    }

    PhysicsWorld::~PhysicsWorld()
    {
        world_.reset(); // it looks at the solids once more
    }

    void PhysicsWorld::OnWake()
    {
        FrameLoop::At(EFrameStep::Physics).Add(this, &PhysicsWorld::Step);
    }

    // ---- who is here ----

    void PhysicsWorld::Add(Collider& collider)
    {
        collider.number_ = ++numbers_;
        // A trigger gets a solid of its own even below a rigid body. So does a collider whose body
        // is not here yet; Add for the body collects it later.
        auto* body = collider.IsTrigger ? nullptr : collider.Body();
        if (body && body->solid_)
            return Join(collider, *body->solid_);
        solids_.push_back(std::make_unique<Solid>(collider.GetTransform(), nullptr));
        Join(collider, *solids_.back());
    }

    void PhysicsWorld::Join(Collider& collider, Solid& solid)
    {
        collider.solid_ = &solid;
        solid.Parts.push_back({&collider});
        Build(solid);
    }

    void PhysicsWorld::Remove(Collider& collider)
    {
        Detach(collider);
        touches_.Forget(collider);
    }

    void PhysicsWorld::Detach(Collider& collider)
    {
        auto* solid = std::exchange(collider.solid_, nullptr);
        if (!solid)
            return;
        // A solid without a body holds this one collider and goes with it. One with a body stays,
        // even with no parts left.
        if (!solid->Body)
            return Erase(*solid);
        std::erase_if(solid->Parts, [&](const Solid::Part& part) { return part.Who == &collider; });
        Build(*solid);
    }

    void PhysicsWorld::Add(RigidBody& body)
    {
        solids_.push_back(std::make_unique<Solid>(body.GetTransform(), &body));
        auto& solid = *solids_.back();
        body.solid_ = &solid;
        for (auto* collider : body.GetObject().GetComponentsBelow<Collider>())
        {
            if (!collider->solid_ || collider->Body() != &body)
                continue;
            if (collider->IsTrigger)
            {
                Build(*collider->solid_); // it moves with the body from now on
                continue;
            }
            // Joined by hand and not through Join, so that the solid is built once at the end and
            // not for every collider.
            Detach(*collider);
            collider->solid_ = &solid;
            solid.Parts.push_back({collider});
        }
        Build(solid);
    }

    void PhysicsWorld::Remove(RigidBody& body)
    {
        auto* solid = std::exchange(body.solid_, nullptr);
        if (!solid)
            return;
        std::vector<Collider*> staying;
        // The links are cut before the colliders are added again: body.solid_ is empty by now, so
        // Add cannot put them back into this solid. Colliders that are switched off just lose
        // their solid.
        for (const auto& part : solid->Parts)
        {
            part.Who->solid_ = nullptr;
            if (part.Who->IsActive() && part.Who->IsEnabled())
                staying.push_back(part.Who);
        }
        Erase(*solid);
        for (auto* collider : staying)
            Rejoin(*collider);
    }

    // Moves a collider to the rigid body that is above it now. Its contacts stay: no enter or exit event is raised.
    void PhysicsWorld::Rejoin(Collider& collider)
    {
        // Add hands out a new number; the old one is put back so that the collider keeps its rank
        // in Touching.
        const int number = collider.number_;
        Detach(collider);
        Add(collider);
        collider.number_ = number;
    }

    void PhysicsWorld::Erase(Solid& solid)
    {
        // Bullet and movers_ hold plain pointers to the solid, so it leaves both before the last
        // line destroys it.
        Leave(solid);
        std::erase(movers_, &solid);
        std::erase_if(solids_, [&](const auto& each) { return each.get() == &solid; });
    }

    void PhysicsWorld::Change(Solid& solid)
    {
        // FitParts notices another scale, position or rotation, but not another mesh or size; a
        // part without its shape is made anew for certain.
        for (auto& part : solid.Parts)
            part.Shape.reset();
        Build(solid);
    }

    // ---- shapes ----

    // Makes what is missing of the shapes; tells whether the solid looks different now.
    bool PhysicsWorld::FitParts(Solid& solid) const
    {
        bool isChanged = false;
        // Takes world directions into the frame of the solid. The Bullet object carries no scale,
        // so the offsets below are in world lengths and the scale goes into the shapes.
        const auto back = solid.Place.Rotation().Inverse();
        const auto origin = solid.Place.Position();
        for (auto& part : solid.Parts)
        {
            const auto& place = part.Who->GetTransform();
            const auto scale = place.WorldScale();
            if (!part.Shape || !(part.Scale == scale))
            {
                part.Shape = part.Who->CreateShape(scale);
                part.Scale = scale;
                isChanged = true;
            }
            // For the solid's own transform the exact identity: the product could be off by
            // rounding, look like a change and cause a needless rebuild.
            const auto rotation = &place == &solid.Place ? Quaternion() : back * place.Rotation();
            // An unrotated solid at (10, 0, 0) with a collider at (12, 1, 0), a Center of (0, 0.5,
            // 0) and a scale of 2 gives (2, 1, 0) + (0, 1, 0) = (2, 2, 0).
            const auto position = back * (place.Position() - origin) + rotation * (part.Who->Center * scale);
            if (!(part.Position == position) || !(part.Rotation == rotation))
            {
                part.Position = position;
                part.Rotation = rotation;
                isChanged = true;
            }
        }
        return isChanged;
    }

    void PhysicsWorld::Build(Solid& solid)
    {
        // Read before Leave, which destroys the old body; a rebuilt one goes on with the speed it
        // had.
        const auto velocity = solid.Own && solid.Body ? solid.Moving()->getLinearVelocity() : btVector3(0, 0, 0);
        const auto turning = solid.Own && solid.Body ? solid.Moving()->getAngularVelocity() : btVector3(0, 0, 0);
        Leave(solid);
        FitParts(solid);

        auto whole = std::make_unique<btCompoundShape>(solid.Parts.size() > 4);
        // Parts without a shape are skipped here, and partOf in FindTouches has to count in the
        // same way.
        for (const auto& part : solid.Parts)
            if (part.Shape)
                whole->addChildShape(BulletPose(part.Position, part.Rotation), part.Shape.get());
        solid.Middle = {};
        // Bullet turns a body about its origin and takes that for the centre of mass, so the
        // children are shifted until the origin lies in the middle of their box. If the shapes
        // reach from height 0 to 2, Middle is 1 high and each child moves down by 1.
        if (solid.Body && !solid.Body->IsKinematic && whole->getNumChildShapes() > 0)
        {
            btVector3 least, greatest;
            whole->getAabb(btTransform::getIdentity(), least, greatest);
            solid.Middle = FromBullet((least + greatest) / 2);
            for (int i = 0; i < whole->getNumChildShapes(); ++i)
            {
                auto pose = whole->getChildTransform(i);
                pose.setOrigin(pose.getOrigin() - ToBullet(solid.Middle));
                whole->updateChildTransform(i, pose, false);
            }
            whole->recalculateLocalAabb();
        }

        if (const auto* body = solid.Body)
        {
            // A mass of 0 makes a body unmovable by forces to Bullet, so only kinematic ones get
            // it and others at least 0.001.
            const float mass = body->IsKinematic ? 0 : std::max(body->Mass, 0.001f);
            btVector3 inertia(0, 0, 0);
            if (mass > 0)
                whole->calculateLocalInertia(mass, inertia);
            btRigidBody::btRigidBodyConstructionInfo info(mass, nullptr, whole.get(), inertia);
            info.m_linearDamping = Clamp01(body->Drag);
            info.m_angularDamping = Clamp01(body->AngularDrag);
            info.m_restitution = body->Bounce;
            info.m_friction = body->Friction;
            auto own = std::make_unique<btRigidBody>(info);
            if (body->IsUpright)
                own->setAngularFactor(0);
            own->setLinearVelocity(velocity);
            own->setAngularVelocity(turning);
            if (body->IsKinematic)
                own->setCollisionFlags(own->getCollisionFlags() | btCollisionObject::CF_KINEMATIC_OBJECT);
            else if (btVector3 center; whole->getNumChildShapes() > 0)
            {
                btScalar radius = 0; // a fast one is not to pass through a wall between two steps
                whole->getBoundingSphere(center, radius);
                // With a radius of 0.5, a body that covers more than 0.5 in one step is swept as a
                // ball of 0.15.
                own->setCcdMotionThreshold(radius);
                own->setCcdSweptSphereRadius(radius * 0.3f);
            }
            solid.Own = std::move(own);
        }
        else
        {
            solid.Own = std::make_unique<btCollisionObject>();
            solid.Own->setCollisionShape(whole.get());
            // Bullet multiplies the values of the two that meet, so 1 leaves a body's 0.4 at 0.4;
            // friction works alike.
            solid.Own->setRestitution(1); // how high a body bounces is its own affair
            solid.Own->setFriction(1);
            if (solid.IsTrigger())
                solid.Own->setCollisionFlags(solid.Own->getCollisionFlags() |
                                             btCollisionObject::CF_NO_CONTACT_RESPONSE);
        }
        solid.Whole = std::move(whole);
        solid.Own->setUserPointer(&solid);
        Enter(solid);
    }

    void PhysicsWorld::Enter(Solid& solid)
    {
        // Once a mover, a solid stays one through every rebuild. A trigger below a body is moved
        // by it and counts too.
        solid.IsMover |= solid.Body || (solid.IsTrigger() && solid.Parts[0].Who->Body());
        solid.Changes = Transform::AllChanges();
        // Still solids are listed too, until the next Step drops them, so that a search before it
        // finds a new one where it has been put.
        if (std::ranges::find(movers_, &solid) == movers_.end())
            movers_.push_back(&solid);

        const auto pose = BulletPose(solid.Place.Position(), solid.Place.Rotation());
        solid.Own->setWorldTransform(btTransform(pose.getRotation(), pose * ToBullet(solid.Middle)));
        solid.Own->setInterpolationWorldTransform(solid.Own->getWorldTransform());
        const int group = solid.IsMover ? Moving : Still;
        const int mask = solid.IsMover ? Still | Moving : Moving;
        if (auto* moving = solid.Moving())
        {
            world_->addRigidBody(moving, group, mask);
            // addRigidBody sets the gravity of the world, so this has to come after it.
            if (!solid.Body->UsesGravity)
                moving->setGravity({0, 0, 0});
            moving->setSleepingThresholds(0.03f, 0.05f);
        }
        else
            world_->addCollisionObject(solid.Own.get(), group, mask);

        // What stands still sleeps, unless it is there to notice others.
        const bool isAwake = solid.IsTrigger() || (solid.IsMover && !(solid.Body && !solid.Body->IsKinematic));
        if (isAwake)
            solid.Own->forceActivationState(DISABLE_DEACTIVATION);
        else if (!solid.Body)
            solid.Own->forceActivationState(ISLAND_SLEEPING);
    }

    void PhysicsWorld::Leave(Solid& solid)
    {
        if (!solid.Own)
            return;
        // Whoever lay on it begins to fall.
        btVector3 least, greatest;
        solid.Whole->getAabb(solid.Own->getWorldTransform(), least, greatest);
        const btVector3 edge(0.1f, 0.1f, 0.1f);
        for (auto* mover : movers_)
            if (auto* moving = mover->Moving(); moving && mover != &solid && moving->getBroadphaseHandle())
            {
                const auto& box = *moving->getBroadphaseHandle();
                if (TestAabbAgainstAabb2(least - edge, greatest + edge, box.m_aabbMin, box.m_aabbMax))
                    moving->activate();
            }
        if (auto* moving = solid.Moving())
            world_->removeRigidBody(moving);
        else
            world_->removeCollisionObject(solid.Own.get());
        solid.Own.reset();
    }

    // ---- movements ----

    void PhysicsWorld::Follow()
    {
        // The count covers the transforms of the whole scene: while none has changed, further
        // searches return from here at once.
        if (followed_ == Transform::AllChanges())
            return;
        const auto movers = movers_; // following may build one anew
        for (auto* solid : movers)
            FollowSolid(*solid);
        TakeStrays();
        followed_ = Transform::AllChanges();
    }

    // Done after the loops over the solids and not inside them, as Rejoin changes the lists they
    // run through.
    void PhysicsWorld::TakeStrays()
    {
        for (const auto& collider : std::exchange(strays_, {}))
            Rejoin(*collider);
    }

    bool Solid::IsBehind() const
    {
        // With a body, a collider below may have moved while the body's own transform stood still,
        // so the parts are asked as well.
        return Place.Changes() > Changes ||
               (Body && std::ranges::any_of(Parts, [this](const Part& part)
                                            { return part.Who->GetTransform().Changes() > Changes; }));
    }

    void PhysicsWorld::FollowSolid(Solid& solid)
    {
        if (!solid.IsBehind())
            return;
        solid.Changes = Transform::AllChanges();
        // Finds colliders that now have another body above them than the solid's. If the new body
        // is not here yet, they stay: Add for that body fetches them.
        for (const auto& part : solid.Parts)
            if (const auto* body = part.Who->IsTrigger ? nullptr : part.Who->Body();
                body != solid.Body && (!body || body->solid_))
                strays_.push_back(part.Who);
        if (FitParts(solid))
            return Build(solid);

        const auto pose = BulletPose(solid.Place.Position(), solid.Place.Rotation());
        const btTransform place(pose.getRotation(), pose * ToBullet(solid.Middle));
        if (place == solid.Own->getWorldTransform())
            return;
        // The first movement after a step turns a still solid into a mover; only a rebuild gives
        // it the other group and mask. A fresh one, not yet through a step, is merely put in its
        // place.
        if (!solid.IsMover && !solid.IsFresh)
        {
            solid.IsMover = true;
            return Build(solid);
        }
        solid.Own->setWorldTransform(place);
        // A kinematic body keeps the old interpolation pose, because Bullet reckons its speed from
        // the gap: 0.1 in a step of 0.02 seconds is 5 per second. For others the jump is no
        // movement.
        if (!solid.Body || !solid.Body->IsKinematic)
            solid.Own->setInterpolationWorldTransform(place);
        if (solid.Body)
            solid.Own->activate();
        world_->updateSingleAabb(solid.Own.get());
    }

    void PhysicsWorld::Step()
    {
        for (size_t i = 0; i < solids_.size(); ++i)
            FollowSolid(*solids_[i]);
        TakeStrays();
        std::erase_if(movers_, [](const Solid* solid) { return !solid->IsMover; });
        for (const auto& solid : solids_)
        {
            solid->IsFresh = false;
            // Taken before the step, as collisions change the speeds; FindTouches passes on those
            // from before the impact.
            if (const auto* moving = solid->Moving())
                solid->Speed = FromBullet(moving->getLinearVelocity());
        }

        world_->stepSimulation(Clock::PhysicsStep, 0);
        // First the transforms, then the touches, and the telling last, when Bullet's contact list
        // is no longer being read.
        TakeMovements();
        FindTouches();
        touches_.Tell();
    }

    void PhysicsWorld::TakeMovements()
    {
        for (auto* solid : movers_)
        {
            const auto* moving = solid->Moving();
            if (!moving || solid->Body->IsKinematic || !moving->isActive())
                continue;
            const auto& pose = moving->getWorldTransform();
            const auto rotation = FromBullet(pose.getRotation());
            // The reverse of Enter: with a Middle 1 high, an upright body that Bullet has at
            // height 3 goes to 2.
            solid->Place.SetPositionAndRotation(FromBullet(pose.getOrigin()) - rotation * solid->Middle, rotation);
            // Without this stamp FollowSolid would take the result of the step for a movement from
            // outside.
            solid->Changes = Transform::AllChanges();
        }
    }

    void PhysicsWorld::FindTouches()
    {
        const auto partOf = [](const Solid& solid, int part, int index) -> Collider*
        {
            // Bullet tells the number of the shape; of a surface it tells the triangle.
            const auto place = part == -1 && index >= 0 ? static_cast<size_t>(index) : 0;
            size_t count = 0;
            // Counts as Build did: if the first of three parts has no shape, number 1 is the
            // third.
            for (const auto& each : solid.Parts)
                if (each.Shape && count++ == place)
                    return each.Who;
            return nullptr;
        };
        for (int i = 0; i < dispatcher_->getNumManifolds(); ++i)
        {
            const auto& manifold = *dispatcher_->getManifoldByIndexInternal(i);
            const auto& a = *static_cast<const Solid*>(manifold.getBody0()->getUserPointer());
            const auto& b = *static_cast<const Solid*>(manifold.getBody1()->getUserPointer());
            for (int p = 0; p < manifold.getNumContacts(); ++p)
            {
                const auto& point = manifold.getContactPoint(p);
                // Bullet keeps points for pairs that are only close; a gap of more than 0.005 is
                // no touch.
                if (point.getDistance() > 0.005f)
                    continue;
                auto* first = partOf(a, point.m_partId0, point.m_index0);
                auto* second = partOf(b, point.m_partId1, point.m_index1);
                if (!first || !second)
                    continue;
                const auto normal = FromBullet(point.m_normalWorldOnB);
                // The normal points from the second to the first, and the speed is that of the
                // second as seen from the first.
                touches_.Note(*first, *second, FromBullet(point.getPositionWorldOnB()), normal, b.Speed - a.Speed);
            }
        }
    }

    // ---- searches ----

    namespace
    {
        struct Candidates final : btBroadphaseRayCallback
        {
            Candidates(const btVector3& way, float length)
            {
                for (int i = 0; i < 3; ++i)
                {
                    m_rayDirectionInverse[i] = way[i] == 0 ? BT_LARGE_FLOAT : 1 / way[i];
                    m_signs[i] = m_rayDirectionInverse[i] < 0;
                }
                m_lambda_max = length;
            }

            bool process(const btBroadphaseProxy* proxy) override
            {
                Found.push_back(static_cast<Solid*>(
                    static_cast<const btCollisionObject*>(proxy->m_clientObject)->getUserPointer()));
                return true;
            }

            std::vector<Solid*> Found;
        };

        bool IsWanted(const Collider& collider, const Search& search)
        {
            // Layer 3 asks for bit 3 of the mask: 8 >> 3 & 1 is 1. The 31 keeps the shift within
            // 32 bits.
            return (search.Layers >> (collider.GetObject().Layer & 31) & 1) != 0 &&
                   (search.Triggers || !collider.IsTrigger);
        }
    }

    // The direction must have length 1, as length is measured along it. The visitor must not add
    // or remove colliders, since the loop runs over the solids' own lists.
    void PhysicsWorld::VisitWay(const Ray& way, float length, Vector3 halfSize, const Search& search,
                                const Visit& visit)
    {
        Follow();
        const auto from = ToBullet(way.From);
        const auto direction = ToBullet(way.Direction);
        Candidates candidates(direction, length);
        broadphase_->rayTest(from, from + direction * length, candidates, -ToBullet(halfSize), ToBullet(halfSize));
        for (auto* solid : candidates.Found)
            for (auto& part : solid->Parts)
                if (part.Shape && IsWanted(*part.Who, search))
                    visit(*solid, part);
    }

    std::vector<Collider*> PhysicsWorld::Touching(btConvexShape& shape, Vector3 center, Quaternion rotation,
                                                  const Search& search)
    {
        struct Contacts final : btCollisionWorld::ContactResultCallback
        {
            btScalar addSingleResult(btManifoldPoint& point, const btCollisionObjectWrapper* a, int, int,
                                     const btCollisionObjectWrapper* b, int, int) override
            {
                if (point.getDistance() > 0)
                    return 0;
                const auto* other = a->getCollisionObject() == Probe ? b : a;
                const auto& solid = *static_cast<const Solid*>(other->getCollisionObject()->getUserPointer());
                // Bullet may report a triangle or a child, so the search climbs through the
                // parents until it reaches the shape of a part.
                for (; other; other = other->m_parent)
                    for (const auto& part : solid.Parts)
                        if (part.Shape.get() == other->getCollisionShape())
                        {
                            Found.push_back(part.Who);
                            return 0;
                        }
                return 0;
            }

            const btCollisionObject* Probe = nullptr;
            std::vector<Collider*> Found;
        };

        Follow();
        btCollisionObject probe;
        probe.setCollisionShape(&shape);
        probe.setWorldTransform(BulletPose(center, rotation));
        Contacts contacts;
        contacts.Probe = &probe;
        contacts.m_collisionFilterGroup = contacts.m_collisionFilterMask = -1;
        world_->contactTest(&probe, contacts);
        auto& found = contacts.Found;
        std::erase_if(found, [&](const Collider* collider) { return !IsWanted(*collider, search); });
        // Several contacts may name the same collider. Sorting by number brings them together: 3,
        // 1, 3 becomes 1, 3.
        std::ranges::sort(found, {}, [](const Collider* collider) { return collider->number_; });
        found.erase(std::ranges::unique(found).begin(), found.end());
        return std::move(found);
    }
}
