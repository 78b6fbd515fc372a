#pragma once

#include "base/Fields.h"
#include "platform/maths/Vector2.h"

namespace Trelvane::Platform
{
    // A rectangle: on a picture, on the screen, or on the ground with its second axis along z.
    template <class Number>
    struct RectOf
    {
        Number X = 0; // the least x and y
        Number Y = 0;
        Number Width = 0;
        Number Height = 0;

        FIELDS(X, Y, Width, Height)

        Number Right() const { return X + Width; }
        Number Top() const { return Y + Height; }
        Vector2 Center() const { return {X + Width / 2.0f, Y + Height / 2.0f}; }

        // The least edges belong to the rectangle, the greatest do not.
        bool Contains(Vector2 point) const
        {
            return point.X >= X && point.X < Right() && point.Y >= Y && point.Y < Top();
        }

        bool Overlaps(const RectOf& other) const
        {
            return X < other.Right() && other.X < Right() && Y < other.Top() && other.Y < Top();
        }

        bool operator==(const RectOf&) const = default;
    };

    using Rect = RectOf<float>;
    using RectInt = RectOf<int>;
}
