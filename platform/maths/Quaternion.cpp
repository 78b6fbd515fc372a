/*
 * Makes, blends and applies rotations kept as quaternions of length 1. A quaternion and its
 * negative mean the same turn, which is why Slerp, Angle and the comparison look at the size or
 * the sign of Dot. Products apply the right factor first, and Euler and Angles share the order z,
 * x, y.
 */
#include "platform/maths/Quaternion.h"

#include "base/Records.h"
#include "platform/maths/Maths.h"

namespace Trelvane::Platform
{
    RECORDS(Quaternion)

    namespace
    {
        // For two of length 1 this is the cosine of half the angle between them.
        float Dot(Quaternion a, Quaternion b)
        {
            return a.X * b.X + a.Y * b.Y + a.Z * b.Z + a.W * b.W;
        }

        // From the three axes of a turned space.
        Quaternion FromAxes(Vector3 right, Vector3 up, Vector3 forward)
        {
            const float trace = right.X + up.Y + forward.Z;
            // The trace is 4 * W * W - 1, so here W is above a half and s, four times W, is a good
            // divisor. Without a turn the trace is 3, s is 4 and the result is (0, 0, 0, 1).
            if (trace > 0)
            {
                const float s = std::sqrt(trace + 1) * 2;
                return {(up.Z - forward.Y) / s, (forward.X - right.Z) / s, (right.Y - up.X) / s, s / 4};
            }
            // W is small from here on, so the greatest of X, Y and Z is worked out first and the
            // others are divided by it; that keeps s from coming near 0.
            if (right.X > up.Y && right.X > forward.Z)
            {
                const float s = std::sqrt(1 + right.X - up.Y - forward.Z) * 2;
                return {s / 4, (up.X + right.Y) / s, (forward.X + right.Z) / s, (up.Z - forward.Y) / s};
            }
            if (up.Y > forward.Z)
            {
                const float s = std::sqrt(1 + up.Y - right.X - forward.Z) * 2;
                return {(up.X + right.Y) / s, s / 4, (forward.Y + up.Z) / s, (forward.X - right.Z) / s};
            }
            const float s = std::sqrt(1 + forward.Z - right.X - up.Y) * 2;
            return {(forward.X + right.Z) / s, (forward.Y + up.Z) / s, s / 4, (right.Y - up.X) / s};
        }

        Vector3 AnySide(Vector3 direction)
        {
            // Crosses with Right when the direction is nearly vertical, since a cross product with
            // a parallel vector vanishes.
            return Vector3::Cross(std::abs(direction.Y) < 0.9f ? Vector3::Up : Vector3::Right, direction).Unit();
        }
    }

    Quaternion Quaternion::Euler(Vector3 angles)
    {
        // Turns about z first, then x, then y. Angles undoes this very order, so the two must
        // change together.
        return About(Vector3::Up, angles.Y) * About(Vector3::Right, angles.X) * About(Vector3::Forward, angles.Z);
    }

    Quaternion Quaternion::About(Vector3 axis, float angle)
    {
        const Vector3 side = axis.Unit() * Sin(angle / 2);
        // A quaternion holds half the angle: 90 degrees about Up gives Y and W of about 0.707. A
        // zero axis gets a W of 1 and so means no turn, whatever the angle.
        return {side.X, side.Y, side.Z, side == Vector3::Zero && axis == Vector3::Zero ? 1 : Cos(angle / 2)};
    }

    Quaternion Quaternion::Look(Vector3 forward, Vector3 up)
    {
        const Vector3 front = forward.Unit();
        if (front == Vector3::Zero)
            return {};
        Vector3 right = Vector3::Cross(up, front).Unit();
        // Happens when up is parallel to the view; any side will do then.
        if (right == Vector3::Zero)
            right = AnySide(front);
        // Up is worked out anew, as the given one need not be at a right angle to the view.
        return FromAxes(right, Vector3::Cross(front, right), front);
    }

    Quaternion Quaternion::FromTo(Vector3 from, Vector3 to)
    {
        const Vector3 a = from.Unit(), b = to.Unit();
        const float cosine = Vector3::Dot(a, b);
        // For opposite directions both the cross product and 1 + cosine vanish, so a half turn
        // about any side stands in.
        if (cosine < -0.99999f)
            return About(AnySide(a), 180);
        const Vector3 axis = Vector3::Cross(a, b);
        // Adding 1 to the cosine and scaling to length 1 halves the angle without trigonometry: at
        // 90 degrees the axis and W are both 1 long and become 0.707 each.
        return Quaternion{axis.X, axis.Y, axis.Z, 1 + cosine}.Unit();
    }

    Quaternion Quaternion::Slerp(Quaternion from, Quaternion to, float fraction)
    {
        const float t = Clamp01(fraction);
        float cosine = Dot(from, to);
        const float sign = cosine < 0 ? -1.0f : 1.0f; // the shorter way round
        cosine *= sign;
        float first = 1 - t, second = t;
        // For nearly equal turns the sine of the angle comes close to 0 and would spoil the
        // division; the plain weights are close enough there, and Unit mends the length.
        if (cosine < 0.9995f)
        {
            const float angle = std::acos(cosine);
            first = std::sin(first * angle) / std::sin(angle);
            second = std::sin(second * angle) / std::sin(angle);
        }
        second *= sign;
        return Quaternion{from.X * first + to.X * second, from.Y * first + to.Y * second,
                          from.Z * first + to.Z * second, from.W * first + to.W * second}
            .Unit();
    }

    Quaternion Quaternion::TurnTowards(Quaternion from, Quaternion to, float mostAngle)
    {
        const float angle = Angle(from, to);
        // With 30 of 90 degrees allowed, it goes a third of the way. An angle of 0 returns early,
        // which also keeps it out of the division.
        return angle <= mostAngle || angle == 0 ? to : Slerp(from, to, mostAngle / angle);
    }

    float Quaternion::Angle(Quaternion a, Quaternion b)
    {
        // Rounding may lift the value just above 1, where acos has no result.
        const float cosine = std::min(std::abs(Dot(a, b)), 1.0f);
        // Turns below roughly 0.16 degrees count as 0, so TurnTowards lands on its goal from
        // there.
        return cosine > 0.999999f ? 0 : 2 * std::acos(cosine) / RadiansInDegree;
    }

    Vector3 Quaternion::Angles() const
    {
        // The turned z axis tells x and y; near the poles the whole turn about the vertical counts as y.
        const float sine = 2 * (W * X - Y * Z);
        Vector3 angles;
        // At 90 degrees up or down, y and z turn about the same line and can't be told apart, so z
        // is set to 0.
        if (std::abs(sine) > 0.99999f)
            angles = {std::copysign(90.0f, sine), 2 * std::atan2(Y, W) / RadiansInDegree, 0};
        else
            angles = {std::asin(sine) / RadiansInDegree,
                      std::atan2(2 * (W * Y + X * Z), 1 - 2 * (X * X + Y * Y)) / RadiansInDegree,
                      std::atan2(2 * (W * Z + X * Y), 1 - 2 * (X * X + Z * Z)) / RadiansInDegree};
        // Brings each angle into 0 up to 360: -90 becomes 270.
        return {Repeat(angles.X, 360), Repeat(angles.Y, 360), Repeat(angles.Z, 360)};
    }

    Quaternion Quaternion::Unit() const
    {
        const float length = std::sqrt(Dot(*this, *this));
        // A length near 0 has no direction to keep, so the default quaternion is returned.
        return length < 1e-10f ? Quaternion{} : Quaternion{X / length, Y / length, Z / length, W / length};
    }

    Quaternion operator*(Quaternion a, Quaternion b)
    {
        return {a.W * b.X + a.X * b.W + a.Y * b.Z - a.Z * b.Y, a.W * b.Y - a.X * b.Z + a.Y * b.W + a.Z * b.X,
                a.W * b.Z + a.X * b.Y - a.Y * b.X + a.Z * b.W, a.W * b.W - a.X * b.X - a.Y * b.Y - a.Z * b.Z};
    }

    Vector3 operator*(Quaternion rotation, Vector3 vector)
    {
        const Vector3 axis{rotation.X, rotation.Y, rotation.Z};
        // Two cross products do the work of a full sandwich product, for a quaternion of length 1.
        // A quarter turn about Up takes Forward to Right: side is (1.414, 0, 0), its share with W
        // adds (1, 0, 0), and the last product takes the old (0, 0, 1) away.
        const Vector3 side = Vector3::Cross(axis, vector) * 2;
        return vector + side * rotation.W + Vector3::Cross(axis, side);
    }

    bool operator==(Quaternion a, Quaternion b)
    {
        // Tells whether two turns are nearly the same, by the limit that Angle uses. Since small
        // differences pass, a == b and b == c don't ensure a == c.
        return std::abs(Dot(a, b)) > 0.999999f;
    }
}
