#include "platform/world/SpriteRenderer.h"

#include <algorithm>

#include "platform/world/MeshShape.h"
#include "platform/world/WorldShaders.h"

namespace Trelvane::Platform
{
    Vector2 SpriteRenderer::Size() const
    {
        return Sprite ? Sprite->Size() / PixelsInMetre : Vector2{};
    }

    Bounds SpriteRenderer::Box() const
    {
        const Vector3 scale = GetTransform().WorldScale();
        const float length = Size().Length() * std::max({std::abs(scale.X), std::abs(scale.Y), std::abs(scale.Z)});
        return {GetTransform().Position(), {length, length, length}};
    }

    void SpriteRenderer::Draw(DrawList& list) const
    {
        if (!Sprite || !Sprite->Picture || Tint.A <= 0)
            return;
        const auto look = Materials.empty() ? WorldShaders::Bright() : MaterialOf(0);
        const auto shared = Sprite->Picture->Shared();
        const Vector2 whole{static_cast<float>(Sprite->Picture->Width()),
                            static_cast<float>(Sprite->Picture->Height())};
        const auto part = [&](float pixels, float of, float size) { return pixels / of * size; };
        const RectInt& area = Sprite->Area;
        const Rect on{shared.Corner.X + part(static_cast<float>(area.X), whole.X, shared.Size.X),
                      shared.Corner.Y + part(static_cast<float>(area.Y), whole.Y, shared.Size.Y),
                      part(static_cast<float>(area.Width), whole.X, shared.Size.X),
                      part(static_cast<float>(area.Height), whole.Y, shared.Size.Y)};
        list.Add({.Shape = MeshShape::Plain(EMeshShape::Quad).get(),
                  .Look = look.get(),
                  .Picture = shared.On,
                  .On = on,
                  .Place = (FacesCamera ? list.Facing(GetTransform()) : GetTransform().ToWorld()) *
                           Matrix::Place({}, {}, {Size().X, Size().Y, 1}),
                  .Tint = Tint,
                  .Glow = Glow,
                  .Order = Order});
    }
}
