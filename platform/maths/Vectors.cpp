/*
 * Works out lengths, angles and steps for vectors of two and three axes. Three templates hold what
 * both kinds share, so that their limits for very short vectors and their rounding agree, and the
 * members mostly pass their arguments on to them. Angles are in degrees throughout.
 */
#include "base/Records.h"
#include "platform/maths/Maths.h"
#include "platform/maths/Vector2.h"
#include "platform/maths/Vector3.h"

namespace Trelvane::Platform
{
    RECORDS(Vector2, Vector3)

    namespace
    {
        template <class Vector>
        Vector UnitOf(Vector vector)
        {
            const float length = vector.Length();
            // Below this length the direction would be mostly rounding error, so the result is
            // zero, and callers can test for that.
            return length > 1e-5f ? vector / length : Vector{};
        }

        // The cosine may leave -1 to 1 by a rounding error.
        template <class Vector>
        float AngleOf(Vector from, Vector to)
        {
            // One root of the product instead of two roots. With a vector of no length there is no
            // angle, and 0 is returned before the division.
            const float lengths = std::sqrt(from.SqrLength() * to.SqrLength());
            if (lengths < 1e-15f)
                return 0;
            return std::acos(std::clamp(Vector::Dot(from, to) / lengths, -1.0f, 1.0f)) / RadiansInDegree;
        }

        template <class Vector>
        Vector Step(Vector from, Vector to, float most)
        {
            const Vector way = to - from;
            const float length = way.Length();
            // Returns the goal itself when it is in reach, so that repeated steps arrive exactly:
            // with a most of 3, the way from 0 to 10 goes 3, 6, 9, 10. The test for 0 keeps a
            // negative most from dividing by zero.
            return length <= most || length == 0 ? to : from + way * (most / length);
        }
    }

    Vector2 Vector2::Unit() const
    {
        return UnitOf(*this);
    }
    float Vector2::Distance(Vector2 a, Vector2 b)
    {
        return (b - a).Length();
    }
    float Vector2::Angle(Vector2 from, Vector2 to)
    {
        return AngleOf(from, to);
    }

    float Vector2::SignedAngle(Vector2 from, Vector2 to)
    {
        // The sign is that of the cross product: from (1, 0) to (0, 1) it is 1, so the angle is
        // 90; the other way round it is -90. Straight back gives 0, thus 180.
        return from.X * to.Y - from.Y * to.X < 0 ? -Angle(from, to) : Angle(from, to);
    }

    Vector2 Vector2::Lerp(Vector2 from, Vector2 to, float fraction)
    {
        return from + (to - from) * Clamp01(fraction);
    }
    Vector2 Vector2::MoveTowards(Vector2 from, Vector2 to, float mostLength)
    {
        return Step(from, to, mostLength);
    }

    Vector3 Vector3::Unit() const
    {
        return UnitOf(*this);
    }

    Vector3 Vector3::Cross(Vector3 a, Vector3 b)
    {
        return {a.Y * b.Z - a.Z * b.Y, a.Z * b.X - a.X * b.Z, a.X * b.Y - a.Y * b.X};
    }

    float Vector3::Distance(Vector3 a, Vector3 b)
    {
        return (b - a).Length();
    }
    float Vector3::SqrDistance(Vector3 a, Vector3 b)
    {
        return (b - a).SqrLength();
    }
    float Vector3::Angle(Vector3 from, Vector3 to)
    {
        return AngleOf(from, to);
    }

    float Vector3::SignedAngle(Vector3 from, Vector3 to, Vector3 axis)
    {
        // From Forward to Right about Up is 90, as their cross product is Up itself; about -Up it
        // is -90.
        return Dot(Cross(from, to), axis) < 0 ? -Angle(from, to) : Angle(from, to);
    }

    Vector3 Vector3::Lerp(Vector3 from, Vector3 to, float fraction)
    {
        return from + (to - from) * Clamp01(fraction);
    }

    Vector3 Vector3::Slerp(Vector3 from, Vector3 to, float fraction)
    {
        const float t = Clamp01(fraction);
        const float angle = Angle(from, to);
        // Almost in line, the part of the goal across the start is too short to give a direction,
        // and the straight way is as good. A zero vector comes here too, as its angle is 0.
        if (angle < 0.01f)
            return Lerp(from, to, t);

        const Vector3 start = from.Unit();
        // What is left of the goal's direction once its part along the start is taken off: start
        // and side are then two axes at a right angle in the plane of the arc.
        Vector3 side = (to.Unit() - start * Cos(angle)).Unit();
        // Crossing with Up gives nothing when the start itself points up or down, hence Right in
        // that case.
        if (side == Zero) // straight back: any way round will do
            side = Cross(start, std::abs(start.Y) < 0.9f ? Up : Right).Unit();
        // The length changes evenly while the direction turns: halfway from (2, 0, 0) to (0, 4, 0)
        // the result has the length 3 and lies at 45 degrees.
        const float length = from.Length() + (to.Length() - from.Length()) * t;
        return (start * Cos(angle * t) + side * Sin(angle * t)) * length;
    }

    Vector3 Vector3::MoveTowards(Vector3 from, Vector3 to, float mostLength)
    {
        return Step(from, to, mostLength);
    }
    Vector3 Vector3::Middle(Vector3 a, Vector3 b)
    {
        return (a + b) * 0.5f;
    }
}
