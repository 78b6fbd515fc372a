#pragma once

#include <optional>
#include <vector>

#include "platform/maths/Rect.h"

namespace Trelvane::Platform
{
    // Finds room for small rectangles on a large one, and takes it back.
    class RectPacker
    {
    public:
        RectPacker(int width, int height) : free_{{0, 0, width, height}} {}

        std::optional<RectInt> Place(int width, int height);
        void Release(const RectInt& place);

    private:
        std::vector<RectInt> free_; // none overlaps another
    };
}
