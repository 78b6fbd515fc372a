#pragma once

#include "base/Random.h"
#include "platform/maths/Quaternion.h"
#include "platform/maths/Rect.h"

namespace Trelvane::Platform
{
    // The client's one source of chance, apart from that of the rules; used on the main thread only.
    class Chance
    {
    public:
        static Random& Source();

        static Vector2 InCircle(float radius = 1);
        static Vector2 OnCircle(float radius = 1);
        static Vector3 InBall(float radius = 1);
        static Vector3 OnBall(float radius = 1);
        static Vector2 In(const Rect& rect);
        static Quaternion Rotation(); // every one alike
        static Quaternion Turn();     // about the vertical, by whole degrees
    };
}
