/*
 * Turns a row of points into a strip of triangles that faces the camera or lies flat. Build
 * measures the row, sets two corners beside each point and joins them to the two before; Draw
 * hands that mesh to the list, so Build comes first. Fewer than two points leave the part empty,
 * and Draw then adds nothing.
 */
#include "platform/world/effects/Ribbon.h"

#include "platform/world/Camera.h"

namespace Trelvane::Platform
{
    void Ribbon::Build(const DrawList& list, std::span<const Point> points, bool isFlat, float pictureLength,
                       float pictureShift)
    {
        mesh_.Points.clear();
        mesh_.On.clear();
        mesh_.Colors.clear();
        mesh_.Parts.assign(1, {});
        const auto& camera = list.From();
        const Vector3 eye = camera.GetTransform().Position(), forward = camera.GetTransform().Forward();
        float whole = 0;
        for (size_t i = 1; i < points.size(); ++i)
            whole += Vector3::Distance(points[i - 1].At, points[i].At);
        // A row whose points all coincide has no length; 1 keeps the division below from failing.
        const float unit = pictureLength > 0 ? pictureLength : whole > 0 ? whole : 1;

        float along = 0;
        for (size_t i = 0; i < points.size() && points.size() > 1; ++i)
        {
            // An end has one neighbour, so the point itself takes the place of the other.
            const Vector3 before = points[i > 0 ? i - 1 : 0].At, after = points[std::min(i + 1, points.size() - 1)].At;
            const Vector3 toEye = isFlat ? Vector3::Up : camera.IsOrthographic ? -forward : eye - points[i].At;
            const Vector3 side = Vector3::Cross(after - before, toEye).Unit() * (points[i].Width / 2);
            if (i > 0)
                along += Vector3::Distance(points[i - 1].At, points[i].At);
            for (const float sign : {-1.0f, 1.0f})
            {
                mesh_.Points.push_back(points[i].At + side * sign);
                mesh_.On.push_back({along / unit + pictureShift, sign / 2 + 0.5f});
                mesh_.Colors.push_back(points[i].Tint);
            }
            if (i == 0)
                continue;
            const auto last = static_cast<uint32_t>(i * 2);
            // Point i owns corners 2i and 2i + 1: for i = 1 the triangles are 0, 1, 2 and 2, 1, 3.
            mesh_.Parts[0].insert(mesh_.Parts[0].end(), {last - 2, last - 1, last, last, last - 1, last + 1});
        }
        mesh_.Change();
    }

    void Ribbon::Draw(DrawList& list, const Material& look, int order) const
    {
        if (!mesh_.Parts.empty() && !mesh_.Parts[0].empty())
            list.Add({.Shape = &mesh_, .Look = &look, .Order = order});
    }
}
