#pragma once

#include <memory>

#include "platform/drawing/RenderTarget.h"

namespace Trelvane::Platform
{
    // What a camera is drawn on before its picture goes to the screen: with smooth edges, and with its depth kept for
    // effects.
    class Framebuffer
    {
    public:
        Framebuffer(int width, int height, int samples); // for each pixel; 1 leaves edges rough
        ~Framebuffer();
        Framebuffer(const Framebuffer&) = delete;

        bool Fits(int width, int height, int samples) const
        {
            return picture_.Width() == width && picture_.Height() == height && samples_ == samples;
        }

        void Begin() const;                                 // everything is drawn on it from here on
        const RenderTarget& Develop(bool keepsDepth) const; // the picture; nothing more is drawn on it

        const RenderTarget& Picture() const { return picture_; }

    private:
        RenderTarget picture_;
        int samples_;
        uint32_t frame_ = 0;
        uint32_t buffers_[2] = {};
    };
}
