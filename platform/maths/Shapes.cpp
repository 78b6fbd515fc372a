/*
 * Answers questions about axis-aligned boxes and grows them. A box is kept as a centre and a size,
 * so the methods first turn it into its least and greatest corners, work on these axis by axis,
 * and go back through Between when the box has changed.
 */
#include <algorithm>

#include "base/Records.h"
#include "platform/maths/Bounds.h"
#include "platform/maths/Edges.h"
#include "platform/maths/Rect.h"

namespace Trelvane::Platform
{
    RECORDS(Edges, Rect, RectInt, Bounds)

    Bounds Bounds::Between(Vector3 least, Vector3 greatest)
    {
        return {Vector3::Middle(least, greatest), greatest - least};
    }

    std::array<Vector3, 8> Bounds::Corners() const
    {
        std::array<Vector3, 8> corners;
        const Vector3 a = Least(), b = Greatest();
        // The three low bits of i choose x, y and z: corner 5 (binary 101) has the greatest x, the
        // least y and the greatest z.
        for (size_t i = 0; i < corners.size(); ++i)
            corners[i] = {i & 1 ? b.X : a.X, i & 2 ? b.Y : a.Y, i & 4 ? b.Z : a.Z};
        return corners;
    }

    // All faces belong to the box, unlike RectOf, whose greatest edges lie outside.
    bool Bounds::Contains(Vector3 point) const
    {
        const Vector3 a = Least(), b = Greatest();
        return point.X >= a.X && point.X <= b.X && point.Y >= a.Y && point.Y <= b.Y && point.Z >= a.Z && point.Z <= b.Z;
    }

    bool Bounds::Overlaps(const Bounds& other) const
    {
        const Vector3 a = Least(), b = Greatest(), c = other.Least(), d = other.Greatest();
        return a.X <= d.X && c.X <= b.X && a.Y <= d.Y && c.Y <= b.Y && a.Z <= d.Z && c.Z <= b.Z;
    }

    // A point inside comes back as it is. std::clamp needs the least not above the greatest, so
    // the size must not be negative.
    Vector3 Bounds::Nearest(Vector3 point) const
    {
        const Vector3 a = Least(), b = Greatest();
        return {std::clamp(point.X, a.X, b.X), std::clamp(point.Y, a.Y, b.Y), std::clamp(point.Z, a.Z, b.Z)};
    }

    void Bounds::Include(Vector3 point)
    {
        // A box from 0 to 2 along x that takes in 5 then has the centre 2.5 and the size 5.
        const Vector3 a = Least(), b = Greatest();
        *this = Between({std::min(a.X, point.X), std::min(a.Y, point.Y), std::min(a.Z, point.Z)},
                        {std::max(b.X, point.X), std::max(b.Y, point.Y), std::max(b.Z, point.Z)});
    }

    void Bounds::Include(const Bounds& other)
    {
        Include(other.Least());
        Include(other.Greatest());
    }

    Bounds Bounds::Through(const Matrix& matrix) const
    {
        const auto corners = Corners();
        // Begins as a single point at a real corner, so that nothing but the corners counts.
        // Around a turned box the result can be larger than the box was.
        Bounds box{matrix.Point(corners[0]), {}};
        for (const auto corner : corners)
            box.Include(matrix.Point(corner));
        return box;
    }
}
