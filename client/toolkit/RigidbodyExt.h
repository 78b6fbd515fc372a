#pragma once

#include "platform/objects/Transform.h"
#include "platform/physics/RigidBody.h"

namespace Trelvane::Client
{
    struct RigidbodyExt
    {
        // Along the circle about an axis through the origin; `rotate` turns the body as well.
        static void rotateRigidBodyAroundPointBy(RigidBody& body, Vector3 origin, Vector3 axis, float angle,
                                                 bool rotate)
        {
            const auto turn = Quaternion::About(axis, angle);
            const auto& place = body.GetTransform();
            body.MoveTo(origin + turn * (place.Position() - origin));
            if (rotate)
                body.TurnTo(place.Rotation() * turn);
        }
    };
}
