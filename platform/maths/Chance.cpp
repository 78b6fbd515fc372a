/*
 * Draws random points and turns, with all draws taken from the one generator in Source. The shapes
 * build on each other: a disc is a circle of random radius, a ball is a sphere of random radius,
 * and a sphere is a stack of circles.
 */
#include "platform/maths/Chance.h"

#include "base/RunSeed.h"
#include "platform/maths/Maths.h"

namespace Trelvane::Platform
{
    Random& Chance::Source()
    {
        static Random source;
        // Static, so that Follow is called once, when Source is first used.
        [[maybe_unused]] static const bool isOfTheRun = RunSeed::Follow(source);
        return source;
    }

    Vector2 Chance::InCircle(float radius)
    {
        // The root spreads points evenly by area: a draw of 0.25 gives half the radius, and that
        // circle holds a quarter of the area.
        return OnCircle(radius * std::sqrt(Source().Between(0, 1)));
    }

    Vector2 Chance::OnCircle(float radius)
    {
        const float angle = Source().Between(0, 360);
        return Vector2{Cos(angle), Sin(angle)} * radius;
    }

    Vector3 Chance::InBall(float radius)
    {
        return OnBall(radius * std::cbrt(Source().Between(0, 1)));
    }

    Vector3 Chance::OnBall(float radius)
    {
        // Slices of equal height have equal area on a sphere, so an even height gives even points.
        const float height = Source().Between(-1, 1);
        const Vector2 around = OnCircle(std::sqrt(1 - height * height));
        return Vector3{around.X, height, around.Y} * radius;
    }

    Vector2 Chance::In(const Rect& rect)
    {
        const float x = Source().Between(rect.X, rect.Right());
        return {x, Source().Between(rect.Y, rect.Top())};
    }

    Quaternion Chance::Rotation()
    {
        const float share = Source().Between(0, 1);
        const Vector2 a = OnCircle(std::sqrt(1 - share)), b = OnCircle(std::sqrt(share));
        return {a.X, a.Y, b.X, b.Y};
    }

    Quaternion Chance::Turn()
    {
        return Quaternion::About(Vector3::Up, static_cast<float>(Source().Next(360)));
    }
}
