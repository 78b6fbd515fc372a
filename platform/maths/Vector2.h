/*
 * Gives the plane its vector arithmetic on a plain value of two floats. The operators are free
 * constexpr functions; the compound ones go through the simple ones and change only their left
 * side. Equality allows for rounding, and what needs an angle or a limited step is worked out in
 * Vectors.cpp.
 */
#pragma once

#include <cmath>

#include "base/Fields.h"

namespace Trelvane::Platform
{
    // A point, direction or size in the plane.
    struct Vector2
    {
        float X = 0;
        float Y = 0;

        FIELDS(X, Y)

        float SqrLength() const { return X * X + Y * Y; }
        // Takes a root; to compare lengths, SqrLength against a squared limit does without it.
        float Length() const { return std::sqrt(SqrLength()); }
        // A length of up to 0.00001 counts as zero here.
        Vector2 Unit() const; // of length 1; zero stays zero

        static float Dot(Vector2 a, Vector2 b) { return a.X * b.X + a.Y * b.Y; }
        static float Distance(Vector2 a, Vector2 b);
        static float Angle(Vector2 from, Vector2 to);                           // 0 to 180
        static float SignedAngle(Vector2 from, Vector2 to);                     // positive is counter-clockwise
        static Vector2 Lerp(Vector2 from, Vector2 to, float fraction);          // the fraction is clamped
        static Vector2 MoveTowards(Vector2 from, Vector2 to, float mostLength); // a step of at most that length
    };

    constexpr Vector2 operator+(Vector2 a, Vector2 b)
    {
        return {a.X + b.X, a.Y + b.Y};
    }
    constexpr Vector2 operator-(Vector2 a, Vector2 b)
    {
        return {a.X - b.X, a.Y - b.Y};
    }
    // Axis by axis, for scaling: (2, 3) * (4, 5) is (8, 15), while Dot gives their sum, 23.
    constexpr Vector2 operator*(Vector2 a, Vector2 b)
    {
        return {a.X * b.X, a.Y * b.Y};
    }
    constexpr Vector2 operator*(Vector2 a, float n)
    {
        return {a.X * n, a.Y * n};
    }
    constexpr Vector2 operator*(float n, Vector2 a)
    {
        return a * n;
    }
    // The caller has to rule out zero, as UnitOf does with its least length.
    constexpr Vector2 operator/(Vector2 a, float n)
    {
        return {a.X / n, a.Y / n};
    }
    constexpr Vector2 operator-(Vector2 a)
    {
        return {-a.X, -a.Y};
    }
    constexpr Vector2& operator+=(Vector2& a, Vector2 b)
    {
        return a = a + b;
    }
    constexpr Vector2& operator-=(Vector2& a, Vector2 b)
    {
        return a = a - b;
    }
    constexpr Vector2& operator*=(Vector2& a, float n)
    {
        return a = a * n;
    }

    // Points closer than 0.00001 are the same point.
    constexpr bool operator==(Vector2 a, Vector2 b)
    {
        const float x = a.X - b.X, y = a.Y - b.Y;
        // 1e-10 is 0.00001 squared. The exact test comes first because equal infinities differ by
        // NaN, which is below no limit. Since a tolerance does not carry over from a to b to c,
        // such points are no good as keys of a hash table.
        return (a.X == b.X && a.Y == b.Y) || x * x + y * y < 1e-10f;
    }
}
