#pragma once

#include "platform/maths/Vector2.h"

namespace Trelvane::Platform
{
    class Object;
}

namespace Trelvane::Client
{
    // Who taps the ghost of a ruin means to build it. In the story, which asks no more than he has, it is built; else
    // he is told to tap the price over it: a way over the land must not cost gold.
    void TapGhost(const Object& ghosts, Vector2 tapped);
}
