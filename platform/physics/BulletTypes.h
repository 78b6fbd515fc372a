/*
 * Converts vectors and rotations to Bullet's types and back, component by component, and joins a
 * position and a rotation into a pose. A pose carries no scale, which is why the colliders work it
 * into the size of their shapes.
 */
#pragma once

// Bullet's view of our numbers. For the .cpp files of this folder only.
#include <btBulletDynamicsCommon.h>

#include "platform/maths/Quaternion.h"

namespace Trelvane::Platform
{
    inline btVector3 ToBullet(Vector3 vector)
    {
        return {vector.X, vector.Y, vector.Z};
    }
    inline btQuaternion ToBullet(Quaternion rotation)
    {
        return {rotation.X, rotation.Y, rotation.Z, rotation.W};
    }
    inline Vector3 FromBullet(const btVector3& vector)
    {
        return {vector.x(), vector.y(), vector.z()};
    }
    inline Quaternion FromBullet(const btQuaternion& rotation)
    {
        return {rotation.x(), rotation.y(), rotation.z(), rotation.w()};
    }
    inline btTransform BulletPose(Vector3 position, Quaternion rotation)
    {
        return btTransform(ToBullet(rotation), ToBullet(position));
    }
}
