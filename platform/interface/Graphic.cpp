/*
 * Registers a graphic with its rectangle and paints it in layers from the back: shadow, outline,
 * itself. Draw prepares matrix and colour for each layer and hands them to the Paint of the
 * derived class, which can send quads to the painter through PaintQuad. OnWake has to run before
 * OnEnable, which uses area_.
 */
#include "platform/interface/Graphic.h"

namespace Trelvane::Platform
{
    void Graphic::OnWake()
    {
        area_ = &GetObject().GetOrAddComponent<Rectangle>();
    }

    void Graphic::OnEnable()
    {
        area_->graphics_.push_back(this);
    }

    void Graphic::OnDisable()
    {
        std::erase(area_->graphics_, this);
    }

    void Graphic::Draw(const Surface& surface) const
    {
        Matrix toPixels = GetTransform().ToWorld();
        toPixels.At(0, 3) += surface.Shift.X;
        toPixels.At(1, 3) += surface.Shift.Y;
        const auto paint = [&](Platform::Color color, Vector2 way, float outline)
        {
            // The shift applies before toPixels, so it is in the widget's units and turns and
            // scales with it.
            const Matrix moved =
                way == Vector2{} ? toPixels : toPixels * Matrix::Place({way.X, way.Y, 0}, {}, Vector3::One);
            // Fading the graphic fades its shadow and outline alike: 0.8 at an opacity of 0.5
            // gives 0.4.
            Paint({surface, moved, color.WithAlpha(color.A * Color.A), false, outline});
        };
        if (ShadowColor.A > 0)
            paint(ShadowColor, ShadowDistance, 0);
        // One pass when Paint draws the outline itself; else four copies, moved diagonally by
        // OutlineWidth on both axes.
        if (OutlineColor.A > 0 && HasOwnOutline())
            paint(OutlineColor, {}, OutlineWidth);
        else if (OutlineColor.A > 0)
            for (const Vector2 way : {Vector2{1, 1}, Vector2{1, -1}, Vector2{-1, 1}, Vector2{-1, -1}})
                paint(OutlineColor, way * OutlineWidth, 0);
        Paint({surface, toPixels, Color});
    }

    void Graphic::PaintQuad(const Layer& layer, const Rect& local, const Rect& onTexture, const Texture* texture,
                            const Platform::Material* material, bool isCrisp)
    {
        // Rounding the corners of a turned quad would distort it.
        isCrisp &= layer.ToPixels.At(1, 0) == 0 && layer.ToPixels.At(0, 1) == 0;
        const uint32_t color = Painter::Pack(layer.Color);
        const auto corner = [&](float x, float y, float u, float v)
        {
            const Vector2 at = layer.ToPixels.Point({x, y, 0}).XY();
            return Painter::Corner{isCrisp ? Vector2{std::round(at.X), std::round(at.Y)} : at, {u, v}, color};
        };
        const Painter::Corner corners[] = {corner(local.X, local.Y, onTexture.X, onTexture.Y),
                                           corner(local.Right(), local.Y, onTexture.Right(), onTexture.Y),
                                           corner(local.Right(), local.Top(), onTexture.Right(), onTexture.Top()),
                                           corner(local.X, local.Top(), onTexture.X, onTexture.Top())};
        layer.On.To.Add(corners, texture, material);
    }
}
