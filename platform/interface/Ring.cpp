/*
 * Draws the line as a band of four-cornered strips. Paint stops early when the size, the scale or
 * the filled share is not above zero. Otherwise it lays four edges from outside to inside and
 * joins neighbouring ones, side by side, around the arc.
 */
#include "platform/interface/Ring.h"

#include "platform/maths/Maths.h"

namespace Trelvane::Platform
{
    void Ring::Paint(const Layer& layer) const
    {
        const Rect place = Area().Local();
        const Vector2 middle = place.Center(), radius{place.Width / 2, place.Height / 2};
        const float least = std::min(radius.X, radius.Y);
        const float scale = layer.ToPixels.Direction(Vector3::Up).Length();
        const float amount = Clamp01(FillAmount);
        if (least <= 0 || scale <= 0 || amount <= 0)
            return;

        // The line fades out over the last pixel on both sides.
        const float soft = 0.5f / scale, inner = std::max(least - Thickness, soft);
        struct Edge
        {
            float Radius;
            float Alpha;
        };
        // The outermost and innermost edges are clear, the two between carry the full colour.
        // Inner is at least soft, so the last radius cannot fall below zero.
        const Edge edges[] = {{least + soft, 0}, {least - soft, 1}, {inner + soft, 1}, {inner - soft, 0}};

        constexpr float LongestSide = 6; // pixels
        const int sides =
            std::clamp(static_cast<int>(least * scale * 2 * std::numbers::pi_v<float> / LongestSide), 16, 128);
        const auto corner = [&](int side, const Edge& edge)
        {
            // Side 0 stands at 90 degrees, the top, and falling angles run clockwise: with an
            // amount of 0.25 the last corner is at 0 degrees.
            const float angle = 90 - 360 * amount * static_cast<float>(side) / static_cast<float>(sides);
            const Vector2 at = middle + Vector2{Cos(angle), Sin(angle)} * radius * (edge.Radius / least);
            return Painter::Corner{layer.ToPixels.Point({at.X, at.Y, 0}).XY(),
                                   {0.5f, 0.5f},
                                   Painter::Pack(layer.Color.WithAlpha(layer.Color.A * edge.Alpha))};
        };
        for (int side = 0; side < sides; ++side)
            for (size_t edge = 0; edge + 1 < std::size(edges); ++edge)
            {
                const Painter::Corner strip[] = {corner(side, edges[edge]), corner(side + 1, edges[edge]),
                                                 corner(side + 1, edges[edge + 1]), corner(side, edges[edge + 1])};
                layer.On.To.Add(strip, nullptr, Material.get());
            }
    }
}
