/*
 * Hands an object over to physics on waking, adding a rigid body if it has none, and makes the
 * body kinematic again when the component goes.
 */
#include "client/terrain/destroy/CollisionLovec.h"

#include "base/Records.h"
#include "platform/physics/Collider.h"
#include "platform/physics/RigidBody.h"

namespace Trelvane::Client
{
    RECORDS(CollisionLovec)

    void CollisionLovec::OnWake()
    {
        Rigidbody = &GetObject().GetOrAddComponent<RigidBody>();
        Rigidbody->SetKinematic(false);
    }

    void CollisionLovec::OnContactBegin(const Contact& contact)
    {
        if (!contact.Other.GetComponent<CollisionLovec>())
            ++Collisions;
    }

    void CollisionLovec::OnDestroy()
    {
        // The body may have gone before this component.
        if (Rigidbody)
            Rigidbody->SetKinematic(true);
    }
}
