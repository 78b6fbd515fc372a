#pragma once

#include "platform/maths/Vector3.h"

namespace Trelvane::Common
{
    struct Building;
}

namespace Trelvane::Client
{
    // Where the hero can stand on a thing, or beside it on the side that he reaches first. The other side of a boulder
    // may lie beyond a ridge, with hostile land on the way around.
    Vector3 PlaceBeside(Vector3 thing, float distance);
    Vector3 PlaceBeside(const Building& building); // it shall not rise around him
}
