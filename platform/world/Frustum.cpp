/*
 * Takes the six planes of the visible space out of a projection matrix and tests boxes against
 * them.
 */
#include "platform/world/Frustum.h"

#include <cmath>

namespace Trelvane::Platform
{
    Frustum::Frustum(const Matrix& m)
    {
        for (int i = 0; i < 6; ++i)
        {
            // Sides 0 to 5 use rows 0, 0, 1, 1, 2, 2 with alternating sign: side 3 is the last row
            // minus row 1.
            const int row = i / 2;
            const float sign = i % 2 ? -1.0f : 1.0f;
            const auto part = [&](int column) { return m.At(3, column) + sign * m.At(row, column); };
            sides_[static_cast<size_t>(i)] = {{part(0), part(1), part(2)}, part(3)};
        }
    }

    bool Frustum::Touches(const Bounds& box) const
    {
        for (const auto& side : sides_)
        {
            const Vector3& n = side.Inward;
            // How far the box extends along the normal from its centre. The normals aren't of unit
            // length, but both sides of the sum scale alike.
            const float reach =
                (std::abs(n.X) * box.Size.X + std::abs(n.Y) * box.Size.Y + std::abs(n.Z) * box.Size.Z) / 2;
            if (Vector3::Dot(n, box.Center) + side.Distance + reach < 0)
                return false;
        }
        return true;
    }
}
