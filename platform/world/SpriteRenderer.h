#pragma once

#include "platform/drawing/Sprite.h"
#include "platform/world/Renderer.h"

namespace Trelvane::Platform
{
    // A picture that stands in the world.
    class SpriteRenderer final : public Renderer
    {
    public:
        FIELDS_AFTER(Renderer, Sprite, PixelsInMetre, FacesCamera)

        Ref<Platform::Sprite> Sprite;
        float PixelsInMetre = 100;
        bool FacesCamera = false;

        SpriteRenderer() { CastsShadow = false; }

        // Where a sprite lies, as a DrawItem takes it.
        static std::pair<const Texture*, Rect> PlaceOf(const Platform::Sprite& sprite);

        Vector2 Size() const; // in metres, before the object's own scale
        Bounds Box() const override;
        void Draw(DrawList& list) const override;
    };
}
