/*
 * Turns a share of a circle into the points of a line.
 */
#include "client/battle/hero/GroundRing.h"

#include "platform/world/effects/LineRenderer.h"

namespace Trelvane::Client
{
    void GroundRing::Shape(LineRenderer& line, float radius, float share)
    {
        constexpr int cornersOfCircle = 48;
        // At least one step, or a share of 0 would divide by zero; 0.5 gives 24 steps and 25
        // points.
        const int corners = std::max(ToIntUp(Clamp01(share) * cornersOfCircle), 1);
        line.IsLocal = line.IsFlat = true;
        line.Points.clear();
        for (int i = 0; i <= corners; ++i)
        {
            const float angle = 360 * Clamp01(share) * static_cast<float>(i) / static_cast<float>(corners);
            line.Points.push_back(Vector3{Sin(angle), 0, Cos(angle)} * radius);
        }
    }
}
