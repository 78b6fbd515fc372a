/*
 * Lays out a string and adds one textured quad for each glyph that has a picture. Both the bounds
 * and the drawing go through Layout(), which keeps its last result, so changes to the public
 * fields are noticed at the next use without any call.
 */
#include "platform/world/WorldText.h"

#include "platform/interface/Theme.h"
#include "platform/world/WorldShaders.h"
#include "platform/world/meshes/MeshShape.h"

namespace Trelvane::Platform
{
    namespace
    {
        constexpr int Pixels = 48; // a line of glyphs has so many on their pictures
    }

    const TextLayout& WorldText::Layout() const
    {
        const TextLayout::Settings settings{
            .Font = Theme::Current().TextOf(Style).Font, .Size = Height, .IsBold = IsBold, .Align = EAlign::Middle};
        // The settings hold the theme's font, so a theme with another font also leads to a new
        // layout.
        if (settings != laidSettings_ || Content != laidContent_)
        {
            layout_ = TextLayout(Content, settings);
            laidSettings_ = settings;
            laidContent_ = Content;
        }
        return layout_;
    }

    Bounds WorldText::Box() const
    {
        // The diagonal serves as the edge of a cube, which has room for the text however it turns:
        // 3 by 4 at scale 1 gives 5 * 1.73 = 8.66.
        const float length = Layout().Size().Length() * GetTransform().WorldScale().Length();
        return {GetTransform().Position(), {length, length, length}};
    }

    void WorldText::Draw(DrawList& list) const
    {
        constexpr float Page = TextureAtlas::PageSize;
        const auto& layout = Layout();
        const auto look = Materials.empty() ? WorldShaders::Bright() : MaterialOf(0);
        const Matrix place = FacesCamera ? list.Facing(GetTransform()) : GetTransform().ToWorld();
        const Color own = Theme::Current().TextOf(Style).Color * Tint;
        for (const auto& sign : layout.Signs())
        {
            const auto& picture = sign.Face->PictureOf(sign.Glyph, Pixels * FontFace::Parts, 0, 0);
            if (!picture.Place.On)
                continue;
            // From pixels of the picture to units of the text: at a size of 0.5, 24 pixels become
            // 24 * 0.5 / 48 = 0.25.
            const float unit = sign.Size / Pixels;
            const Vector2 size = picture.Size * unit;
            const Vector2 middle = sign.At + picture.Corner * unit + size / 2 + Vector2{0, layout.Size().Y / 2};
            const RectInt& on = picture.Place.Area;
            // A sign's own colour replaces that of the style, but the alphas multiply: 0.8 and 0.5
            // give 0.4, so coloured parts fade along.
            list.Add({.Shape = MeshShape::Plain(EMeshShape::Quad).get(),
                      .Look = look.get(),
                      .Picture = picture.Place.On,
                      .On = {static_cast<float>(on.X) / Page, static_cast<float>(on.Y) / Page,
                             static_cast<float>(on.Width) / Page, static_cast<float>(on.Height) / Page},
                      .Place = place * Matrix::Place({middle.X, middle.Y, 0}, {}, {size.X, size.Y, 1}),
                      .Tint = sign.Look->Color ? sign.Look->Color->WithAlpha(sign.Look->Color->A * own.A) : own,
                      .Glow = Glow,
                      .Order = Order});
        }
    }
}
