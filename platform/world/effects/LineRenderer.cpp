/*
 * Turns a list of points into a ribbon whose width and colour change along the way. Draw() builds
 * the ribbon anew at each call, so edited points show without further notice, while Simplify()
 * removes points from the list for good.
 */
#include "platform/world/effects/LineRenderer.h"

#include <algorithm>

#include "platform/maths/Maths.h"
#include "platform/time/Clock.h"
#include "platform/world/WorldShaders.h"

namespace Trelvane::Platform
{
    namespace
    {
        float DistanceToLine(Vector3 point, Vector3 from, Vector3 to)
        {
            const Vector3 way = to - from;
            const float length = way.SqrLength();
            // Held between 0 and 1, so that beyond an end the distance is to that end and not to
            // the endless line. Where both ends coincide, 0 avoids a division by zero.
            const float part = length > 0 ? Clamp01(Vector3::Dot(point - from, way) / length) : 0;
            return Vector3::Distance(point, from + way * part);
        }

        // Marks what is needed between two kept points: the farthest one, and then the same on both sides of it.
        void MarkNeeded(const std::vector<Vector3>& points, float tolerance, std::vector<bool>& isNeeded)
        {
            // A list of open stretches takes the place of recursion. The last index needs at least
            // one point, which Simplify() ensures.
            std::vector<std::pair<size_t, size_t>> parts{{0, points.size() - 1}};
            while (!parts.empty())
            {
                const auto [from, to] = parts.back();
                parts.pop_back();
                size_t farthest = from;
                // Starting at the tolerance lets only points beyond it win. With 0.2, a point 0.1
                // off the line leaves farthest at from, and the whole stretch between the two ends
                // is dropped.
                float distance = tolerance;
                for (size_t i = from + 1; i < to; ++i)
                    if (const float own = DistanceToLine(points[i], points[from], points[to]); own > distance)
                    {
                        distance = own;
                        farthest = i;
                    }
                if (farthest == from)
                    continue;
                isNeeded[farthest] = true;
                parts.push_back({from, farthest});
                parts.push_back({farthest, to});
            }
        }
    }

    void LineRenderer::Simplify(float tolerance)
    {
        if (Points.size() < 3)
            return;
        std::vector<bool> isNeeded(Points.size());
        isNeeded.front() = isNeeded.back() = true;
        MarkNeeded(Points, tolerance, isNeeded);
        // Counted outside of the predicate, which sees only the point and not its place in the
        // list.
        size_t index = 0;
        std::erase_if(Points, [&](const Vector3&) { return !isNeeded[index++]; });
    }

    float LineRenderer::Length() const
    {
        float length = 0;
        for (size_t i = 1; i < Points.size(); ++i)
            length += Vector3::Distance(Points[i - 1], Points[i]);
        return length + (IsClosed && !Points.empty() ? Vector3::Distance(Points.back(), Points.front()) : 0);
    }

    Bounds LineRenderer::Box() const
    {
        if (Points.empty())
            return {GetTransform().Position(), {}};
        Bounds box{Points[0], {}};
        for (const auto& point : Points)
            box.Include(point);
        // A negative EndWidth loses against Width here, so it needs no case of its own.
        const float margin = std::max(Width, EndWidth);
        box.Size += Vector3{margin, margin, margin};
        return IsLocal ? box.Through(GetTransform().ToWorld()) : box;
    }

    void LineRenderer::Draw(DrawList& list) const
    {
        places_.clear();
        // A closed line visits its first point again: 4 points give 5 places, the last with index
        // 4 % 4 = 0, at parts 0, 0.25, 0.5, 0.75 and 1.
        const size_t count = Points.size() + (IsClosed && Points.size() > 2 ? 1 : 0);
        const float end = EndWidth < 0 ? Width : EndWidth;
        for (size_t i = 0; i < count; ++i)
        {
            const Vector3& point = Points[i % Points.size()];
            const float part = count > 1 ? static_cast<float>(i) / static_cast<float>(count - 1) : 0;
            places_.push_back(
                {IsLocal ? GetTransform().ToWorld(point) : point, Lerp(Width, end, part), Colors.At(part) * Tint});
        }
        ribbon_.Build(list, places_, IsFlat, PictureLength, Platform::Repeat(-Clock::Seconds() * PictureSpeed, 1));
        ribbon_.Draw(list, Materials.empty() ? *WorldShaders::Get("Beam") : *MaterialOf(0), Order);
    }
}
