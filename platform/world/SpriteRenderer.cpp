/*
 * Turns a sprite into one quad for the draw list, with its size in metres and its part of the
 * texture. Without a sprite, a picture or any opacity it adds nothing.
 */
#include "platform/world/SpriteRenderer.h"

#include <algorithm>

#include "platform/world/WorldShaders.h"
#include "platform/world/meshes/MeshShape.h"

namespace Trelvane::Platform
{
    Vector2 SpriteRenderer::Size() const
    {
        return Sprite ? Sprite->Size() / PixelsInMetre : Vector2{};
    }

    std::pair<const Texture*, Rect> SpriteRenderer::PlaceOf(const Platform::Sprite& sprite)
    {
        const auto shared = sprite.Picture->Shared();
        // The picture may be a part of a larger texture. If it is 64 pixels wide and takes 0.25 of
        // the texture from 0.5 on, an area at 16 that is 32 wide begins at 0.5 + 16 * 0.25 / 64 =
        // 0.5625 and is 0.125 wide.
        const Vector2 unit{shared.Size.X / static_cast<float>(sprite.Picture->Width()),
                           shared.Size.Y / static_cast<float>(sprite.Picture->Height())};
        const RectInt& area = sprite.Area;
        return {shared.On,
                {shared.Corner.X + static_cast<float>(area.X) * unit.X,
                 shared.Corner.Y + static_cast<float>(area.Y) * unit.Y, static_cast<float>(area.Width) * unit.X,
                 static_cast<float>(area.Height) * unit.Y}};
    }

    Bounds SpriteRenderer::Box() const
    {
        const Vector3 scale = GetTransform().WorldScale();
        // The diagonal does not depend on the turn, so no camera is needed here: 3 by 4 metres at
        // scale 2 give 10.
        const float length = Size().Length() * std::max({std::abs(scale.X), std::abs(scale.Y), std::abs(scale.Z)});
        return {GetTransform().Position(), {length, length, length}};
    }

    void SpriteRenderer::Draw(DrawList& list) const
    {
        if (!Sprite || !Sprite->Picture || Tint.A <= 0)
            return;
        const auto look = Materials.empty() ? WorldShaders::Bright() : MaterialOf(0);
        const auto [picture, on] = PlaceOf(*Sprite);
        list.Add({.Shape = MeshShape::Plain(EMeshShape::Quad).get(),
                  .Look = look.get(),
                  .Picture = picture,
                  .On = on,
                  .Place = (FacesCamera ? list.Facing(GetTransform()) : GetTransform().ToWorld()) *
                           Matrix::Place({}, {}, {Size().X, Size().Y, 1}),
                  .Tint = Tint,
                  .Glow = Glow,
                  .Order = Order});
    }
}
