/*
 * Holds four side widths and adds them up by axis.
 */
#pragma once

#include "base/Fields.h"
#include "platform/maths/Vector2.h"

namespace Trelvane::Platform
{
    // Widths along the four sides of a rectangle.
    struct Edges
    {
        float Left = 0;
        float Bottom = 0;
        float Right = 0;
        float Top = 0;

        FIELDS(Left, Bottom, Right, Top)

        bool IsZero() const { return Left == 0 && Bottom == 0 && Right == 0 && Top == 0; }
        // Left 10, bottom 5, right 20 and top 5 give (30, 10).
        Vector2 Sum() const { return {Left + Right, Bottom + Top}; }
    };
}
