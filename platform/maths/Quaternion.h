#pragma once

#include "base/Fields.h"
#include "platform/maths/Vector3.h"

namespace Trelvane::Platform
{
    // A rotation. Angles are in degrees; a positive turn about an axis that points at the viewer is clockwise.
    struct Quaternion
    {
        float X = 0;
        float Y = 0;
        float Z = 0;
        float W = 1;

        FIELDS(X, Y, Z, W)

        // A turn about z, then about x, then about y.
        static Quaternion Euler(Vector3 angles);
        static Quaternion Euler(float x, float y, float z) { return Euler({x, y, z}); }
        static Quaternion About(Vector3 axis, float angle);
        static Quaternion Look(Vector3 forward, Vector3 up = Vector3::Up); // turns z to forward
        static Quaternion FromTo(Vector3 from, Vector3 to);                // the shortest turn

        static Quaternion Slerp(Quaternion from, Quaternion to, float fraction); // the fraction is clamped
        static Quaternion TurnTowards(Quaternion from, Quaternion to, float mostAngle);
        static float Angle(Quaternion a, Quaternion b); // 0 to 180

        Vector3 Angles() const; // what Euler takes, each from 0 up to 360
        Quaternion Inverse() const { return {-X, -Y, -Z, W}; }
        Quaternion Unit() const;
    };

    Quaternion operator*(Quaternion first, Quaternion then); // `then` happens in the space turned by `first`
    Vector3 operator*(Quaternion rotation, Vector3 vector);
    bool operator==(Quaternion a, Quaternion b); // the same turn, but for rounding errors
}
