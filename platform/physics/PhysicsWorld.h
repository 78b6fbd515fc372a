#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "platform/physics/Physics.h"
#include "platform/physics/RigidBody.h"
#include "platform/physics/Touches.h"

class btBroadphaseInterface;
class btCollisionConfiguration;
class btCollisionDispatcher;
class btCollisionObject;
class btCollisionShape;
class btCompoundShape;
class btConstraintSolver;
class btConvexShape;
class btDiscreteDynamicsWorld;
class btRigidBody;

namespace Trelvane::Platform
{
    // What moves as one: a body with its colliders, or a collider alone.
    struct Solid
    {
        struct Part
        {
            Collider* Who;
            std::unique_ptr<btCollisionShape> Shape; // none for a collider without one
            Vector3 Scale;                           // for which the shape was made
            Vector3 Position;                        // in the solid
            Quaternion Rotation;
        };

        explicit Solid(Transform& place, RigidBody* body);
        ~Solid();

        Transform& Place;
        RigidBody* Body;
        std::vector<Part> Parts;
        std::unique_ptr<btCompoundShape> Whole;
        std::unique_ptr<btCollisionObject> Own;
        Vector3 Middle;       // of its mass, in the space of its place without the scale
        Vector3 Speed;        // before the present step
        uint64_t Changes = 0; // of its place, as far as they are known
        bool IsMover = false; // has a body or has moved since it is here
        bool IsFresh = true;  // came after the latest step

        btRigidBody* Moving() const; // nullptr without a body
        bool IsTrigger() const { return !Body && Parts[0].Who->IsTrigger; }
        bool IsBehind() const; // something of it has moved since
    };

    // All colliders and bodies that are switched on, and who touches whom. It is a part of the frame loop's hub and
    // begins to live with the first of them.
    class PhysicsWorld final : public Component
    {
    public:
        static PhysicsWorld& Current();

        void Add(Collider& collider);
        void Remove(Collider& collider);
        void Add(RigidBody& body);
        void Remove(RigidBody& body);
        void Change(Solid& solid); // its shapes or its body's fields

        btDiscreteDynamicsWorld& Bullet() { return *world_; }

        // Takes over where things are now. Queries do so by themselves.
        void Follow();

        // Calls for every collider that a box of that size, or a point, may meet on its way.
        using Visit = std::function<void(const Solid&, const Solid::Part&)>;
        void VisitWay(const Ray& way, float length, Vector3 halfSize, const Search& search, const Visit& visit);

        // Who touches a shape at a place.
        std::vector<Collider*> Touching(btConvexShape& shape, Vector3 center, Quaternion rotation,
                                        const Search& search);

        PhysicsWorld();
        ~PhysicsWorld() override;
        void OnWake() override;

    private:
        void Step();
        void FollowSolid(Solid& solid);
        bool FitParts(Solid& solid) const;
        void Build(Solid& solid);
        void Enter(Solid& solid);
        void Leave(Solid& solid);
        void Join(Collider& collider, Solid& solid);
        void Detach(Collider& collider);
        void Erase(Solid& solid);
        void TakeStrays();
        void Rejoin(Collider& collider);
        void TakeMovements();
        void FindTouches();

        std::unique_ptr<btCollisionConfiguration> configuration_;
        std::unique_ptr<btCollisionDispatcher> dispatcher_;
        std::unique_ptr<btBroadphaseInterface> broadphase_;
        std::unique_ptr<btConstraintSolver> solver_;
        std::unique_ptr<btDiscreteDynamicsWorld> world_;

        std::vector<std::unique_ptr<Solid>> solids_;
        std::vector<Link<Collider>> strays_; // came under another body, or away from theirs
        std::vector<Solid*> movers_;         // and the fresh ones: whom queries have to look after
        Touches touches_;
        uint64_t followed_ = 0; // all changes of transforms by then
        int numbers_ = 0;
    };
}
