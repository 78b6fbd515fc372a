#pragma once

#include "platform/maths/Vector3.h"

namespace Trelvane::Platform
{
    // A half line: from a camera through a pixel, from a muzzle to its aim.
    struct Ray
    {
        Vector3 From;
        Vector3 Direction{0, 0, 1}; // of length 1

        Vector3 At(float distance) const { return From + Direction * distance; }
    };
}
