#pragma once

#include <functional>
#include <memory>

#include "platform/drawing/Material.h"
#include "platform/drawing/RenderTarget.h"

namespace Trelvane::Platform
{
    // The way of a picture from the camera to the screen: each effect takes what the one before it has left.
    class EffectChain
    {
    public:
        // Around a picture that a camera has drawn.
        void Begin(const RenderTarget& drawn);

        const Ref<Texture>& Source() const { return source_; }
        int Width() const { return drawn_->Width(); }
        int Height() const { return drawn_->Height(); }

        // Draws the source, which the material gets as its main texture; what comes out is the new source.
        void Draw(Material& material);

        // The same into a smaller picture that lasts until the frame ends; the source stays.
        Ref<Texture> Smaller(Material& material, int times = 2) { return Smaller(source_, material, times); }
        Ref<Texture> Smaller(const Ref<Texture>& from, Material& material, int times);

        // A picture whose colours run so many pixels of the whole screen; a smaller one does.
        Ref<Texture> Blurred(const Ref<Texture>& from, float reach, int times = 4);

        // A clear picture of the same size, and what the call draws on it.
        Ref<Texture> Sheet(const std::function<void()>& draw);

    private:
        const RenderTarget& Free(int width, int height);
        void DrawOn(const RenderTarget& target, const Ref<Texture>& from, Material& material) const;

        struct Target
        {
            std::unique_ptr<RenderTarget> On;
            bool IsTaken = false;
            int Used = 0; // the frame
        };
        std::vector<Target> sheets_;
        const RenderTarget* drawn_ = nullptr;
        Ref<Texture> source_;
    };
}
