/*
 * Gives the world its vector arithmetic, in the same way as Vector2 does for the plane: a plain
 * value, free constexpr operators and an equality with a tolerance. The named constants are
 * declared inside the struct but defined at the end, once the type is complete. Products, angles
 * and steps that take more than a line are in Vectors.cpp.
 */
#pragma once

#include <cmath>
#include <limits>

#include "base/Fields.h"
#include "platform/maths/Vector2.h"

namespace Trelvane::Platform
{
    // A point, direction or size in the world, in metres: x to the right, y up, z forward (left-handed).
    struct Vector3
    {
        float X = 0;
        float Y = 0;
        float Z = 0;

        FIELDS(X, Y, Z)

        static const Vector3 Zero, One, Right, Up, Forward;
        // A sum or a distance with it stays infinite, but the difference of two such points is
        // NaN; test for it with ==.
        static const Vector3 Nowhere; // infinitely far: "no position"

        float SqrLength() const { return X * X + Y * Y + Z * Z; }
        float Length() const { return std::sqrt(SqrLength()); }
        Vector3 Unit() const; // of length 1; zero stays zero
        Vector2 XY() const { return {X, Y}; }
        // The plan seen from above: z becomes the Y of the result, as in a RectOf on the ground.
        Vector2 XZ() const { return {X, Z}; }

        static float Dot(Vector3 a, Vector3 b) { return a.X * b.X + a.Y * b.Y + a.Z * b.Z; }
        // At a right angle to both, and the order counts: Right with Up gives Forward, Up with
        // Right gives its opposite.
        static Vector3 Cross(Vector3 a, Vector3 b);
        static float Distance(Vector3 a, Vector3 b);
        static float SqrDistance(Vector3 a, Vector3 b);
        static float Angle(Vector3 from, Vector3 to);                           // 0 to 180
        // The axis gives only the sign. The size is the whole angle between the two, not the one
        // seen along the axis.
        static float SignedAngle(Vector3 from, Vector3 to, Vector3 axis);       // as a turn about the axis
        static Vector3 Lerp(Vector3 from, Vector3 to, float fraction);          // the fraction is clamped
        static Vector3 Slerp(Vector3 from, Vector3 to, float fraction);         // along the arc
        static Vector3 MoveTowards(Vector3 from, Vector3 to, float mostLength); // a step of at most that length
        static Vector3 Middle(Vector3 a, Vector3 b);
    };

    constexpr Vector3 operator+(Vector3 a, Vector3 b)
    {
        return {a.X + b.X, a.Y + b.Y, a.Z + b.Z};
    }
    constexpr Vector3 operator-(Vector3 a, Vector3 b)
    {
        return {a.X - b.X, a.Y - b.Y, a.Z - b.Z};
    }
    // Axis by axis, for scaling; Dot and Cross are the products of geometry.
    constexpr Vector3 operator*(Vector3 a, Vector3 b)
    {
        return {a.X * b.X, a.Y * b.Y, a.Z * b.Z};
    }
    constexpr Vector3 operator*(Vector3 a, float n)
    {
        return {a.X * n, a.Y * n, a.Z * n};
    }
    constexpr Vector3 operator*(float n, Vector3 a)
    {
        return a * n;
    }
    constexpr Vector3 operator/(Vector3 a, float n)
    {
        return {a.X / n, a.Y / n, a.Z / n};
    }
    constexpr Vector3 operator-(Vector3 a)
    {
        return {-a.X, -a.Y, -a.Z};
    }
    constexpr Vector3& operator+=(Vector3& a, Vector3 b)
    {
        return a = a + b;
    }
    constexpr Vector3& operator-=(Vector3& a, Vector3 b)
    {
        return a = a - b;
    }
    constexpr Vector3& operator*=(Vector3& a, float n)
    {
        return a = a * n;
    }

    // Points closer than 0.00001 are the same point.
    constexpr bool operator==(Vector3 a, Vector3 b)
    {
        const float x = a.X - b.X, y = a.Y - b.Y, z = a.Z - b.Z;
        // The exact test must stay in front: Nowhere minus Nowhere is NaN, so by distance alone
        // Nowhere would not equal itself.
        return (a.X == b.X && a.Y == b.Y && a.Z == b.Z) || x * x + y * y + z * z < 1e-10f;
    }

    // A static member of the struct's own type cannot be constexpr inside it, as the type is still
    // incomplete there. inline lets each source file that includes this header share one
    // definition.
    inline constexpr Vector3 Vector3::Zero{};
    inline constexpr Vector3 Vector3::One{1, 1, 1};
    inline constexpr Vector3 Vector3::Right{1, 0, 0};
    inline constexpr Vector3 Vector3::Up{0, 1, 0};
    inline constexpr Vector3 Vector3::Forward{0, 0, 1};
    inline constexpr Vector3 Vector3::Nowhere{std::numeric_limits<float>::infinity(),
                                              std::numeric_limits<float>::infinity(),
                                              std::numeric_limits<float>::infinity()};
}
