#pragma once

#include "platform/drawing/Sprite.h"
#include "platform/world/Renderer.h"

namespace Trelvane::Platform
{
    // Throws a picture down along its y axis onto the meshes below: marks on the ground, rings around the chosen one,
    // craters. Without a picture it is a soft disc.
    class Decal final : public Renderer
    {
    public:
        FIELDS_AFTER(Renderer, Sprite, Size, Depth, Layers)

        Ref<Platform::Sprite> Sprite;
        Vector2 Size{1, 1}; // along x and z, in metres
        float Depth = 2;    // how far above and below its place it reaches
        int Layers = -1;    // of the objects that take it

        Decal() { CastsShadow = false; }

        Bounds Box() const override;
        void Draw(DrawList& list) const override;

    private:
        Matrix Reach() const; // from a box of one metre into the world

        mutable Ref<Material> look_; // has the place of this one
        mutable Ref<Material> from_; // a copy of this
    };
}
