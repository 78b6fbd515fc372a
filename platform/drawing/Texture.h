#pragma once

#include <cstdint>

#include "platform/drawing/Picture.h"
#include "platform/drawing/TextureAtlas.h"

namespace Trelvane::Platform
{
    // A picture for the GPU. It goes there when it is first drawn, so that pictures can be loaded and
    // measured without a window. Places on it are counted from its lower left corner, from 0 to 1.
    class Texture
    {
    public:
        struct Settings
        {
            bool IsSmooth = true; // neighbouring pixels blend
            bool Repeats = false; // beyond its edges
            int SmallerSizes = 8; // how often it is halved, for drawing it small
        };

        explicit Texture(Picture picture) : Texture(std::move(picture), Settings{}) {}
        Texture(Picture picture, Settings settings);
        Texture(int width, int height, Settings settings); // clear, to be written to or drawn into
        ~Texture();
        Texture(const Texture&) = delete;

        int Width() const { return width_; }
        int Height() const { return height_; }

        // Replaces a part, given by its lower left corner.
        void Write(int x, int y, const Picture& part);

        // What the drawing interface calls it.
        uint32_t Handle() const;

        // Where it lies when it is drawn together with others: small pictures share a large texture.
        struct Place
        {
            const Texture* On;
            Vector2 Corner;
            Vector2 Size;
        };
        Place Shared() const;

    private:
        void Create() const;

        int width_;
        int height_;
        Settings settings_;
        mutable Picture waiting_; // until it goes to the GPU
        mutable uint32_t handle_ = 0;
        mutable bool areSmallerOld_ = false;
        mutable TextureAtlas::Place shared_;
    };
}
