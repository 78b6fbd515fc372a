#pragma once

#include "platform/maths/Vector2.h"

namespace Trelvane::Platform
{
    class Object;
}

namespace Trelvane::Client
{
    // Who taps the ghost of a ruin means to build it. Only the price over it does that: a way over the land must not
    // cost gold.
    void PointToPrice(const Platform::Object& ghosts, Platform::Vector2 tapped);
}
