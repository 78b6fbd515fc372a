#pragma once

#include <cstdint>

#include "base/Ref.h"
#include "platform/drawing/Picture.h"
#include "platform/drawing/Texture.h"

namespace Trelvane::Platform
{
    // A texture that can be drawn into instead of the screen.
    class RenderTarget
    {
    public:
        RenderTarget(int width, int height, bool hasDepth = true);
        ~RenderTarget();
        RenderTarget(const RenderTarget&) = delete;

        int Width() const { return picture_->Width(); }
        int Height() const { return picture_->Height(); }
        const Ref<Texture>& Picture() const { return picture_; }
        uint32_t Frame() const { return frame_; } // what the drawing interface calls it, and the texture of its depth
        uint32_t Depth() const { return depth_; }

        // While it lives, everything is drawn into the target, as large as the target is.
        class Use
        {
        public:
            explicit Use(const RenderTarget& target);
            ~Use();
            Use(const Use&) = delete;

        private:
            int before_ = 0;
            int viewport_[4];
        };

        // Takes a copy of what is drawn on now, shrunk or stretched to this size.
        void CopyPresent(const RectInt& area);

        // What was drawn into it.
        Platform::Picture Read() const;

        // The lower left part of what is drawn on now.
        static Platform::Picture ReadPresent(int width, int height);

    private:
        Ref<Texture> picture_;
        uint32_t frame_ = 0;
        uint32_t depth_ = 0;
    };
}
