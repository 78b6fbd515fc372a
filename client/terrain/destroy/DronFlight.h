#pragma once

#include <functional>

#include "platform/maths/Vector3.h"

namespace Trelvane::Client
{
    // A drone that flies from the landing capsule to its work: over what it destroys, or to and fro beside what it
    // builds.
    struct DronFlight
    {
        // It leaves after so many seconds, or sooner when the test says so.
        static void Start(Vector3 pos, float size, float seconds, bool destroys, std::function<bool()> endTest);
    };
}
