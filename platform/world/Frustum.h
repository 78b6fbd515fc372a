#pragma once

#include <array>

#include "platform/maths/Bounds.h"

namespace Trelvane::Platform
{
    // The part of the world that a camera's matrix brings to the screen.
    class Frustum
    {
    public:
        explicit Frustum(const Matrix& toScreen);

        // False only when nothing of the box can be seen.
        bool Touches(const Bounds& box) const;

    private:
        struct Side
        {
            Vector3 Inward;
            float Distance;
        };
        std::array<Side, 6> sides_;
    };
}
