#pragma once

#include <algorithm>
#include <cmath>
#include <numbers>

// Numbers as the game's movements need them. Angles are in degrees.
namespace Trelvane::Platform
{
    constexpr float RadiansInDegree = std::numbers::pi_v<float> / 180;

    inline float Sin(float degrees)
    {
        return std::sin(degrees * RadiansInDegree);
    }
    inline float Cos(float degrees)
    {
        return std::cos(degrees * RadiansInDegree);
    }

    constexpr float Clamp01(float value)
    {
        return std::clamp(value, 0.0f, 1.0f);
    }

    // Between two values; a fraction outside 0 to 1 counts as the nearer end.
    constexpr float Lerp(float from, float to, float fraction)
    {
        return from + (to - from) * Clamp01(fraction);
    }

    // The fraction at which a value lies between two others, 0 to 1.
    constexpr float InverseLerp(float from, float to, float value)
    {
        return from == to ? 0 : Clamp01((value - from) / (to - from));
    }

    // Between two values, slow at both ends.
    constexpr float SmoothStep(float from, float to, float fraction)
    {
        const float t = Clamp01(fraction);
        return from + (to - from) * t * t * (3 - 2 * t);
    }

    // A value wrapped into 0 <= n < length.
    inline float Repeat(float value, float length)
    {
        const float rest = value - std::floor(value / length) * length;
        return rest >= length || rest < 0 ? 0 : rest;
    }

    // The shortest turn from one angle to another, above -180 up to 180.
    inline float AngleBetween(float from, float to)
    {
        const float turn = Repeat(to - from, 360);
        return turn > 180 ? turn - 360 : turn;
    }

    inline float LerpAngle(float from, float to, float fraction)
    {
        return from + AngleBetween(from, to) * Clamp01(fraction);
    }

    // A step towards a value, of at most the given length.
    constexpr float MoveTowards(float from, float to, float most)
    {
        return std::abs(to - from) <= most ? to : from + (to > from ? most : -most);
    }

    inline float MoveTowardsAngle(float from, float to, float most)
    {
        const float turn = AngleBetween(from, to);
        return std::abs(turn) <= most ? to : from + (turn > 0 ? most : -most);
    }
}
