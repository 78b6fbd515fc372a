/*
 * Leads a picture through a row of effects by drawing from one off-screen target to another, with
 * a pool of targets that outlives the frame. Begin comes before all else: it frees the pool, sets
 * the source and passes the depth on. Draw gives the old source back to the pool at once, while
 * the pictures of Smaller, Blurred and Sheet stay taken until the next Begin.
 */
#include "platform/world/passes/EffectChain.h"

#include <algorithm>

#include <GLES3/gl3.h>

#include "platform/time/Clock.h"
#include "platform/world/WorldShaders.h"
#include "platform/world/passes/ScreenPass.h"

namespace Trelvane::Platform
{
    void EffectChain::Begin(const RenderTarget& drawn)
    {
        constexpr int Kept = 30; // frames without use
        // A sheet last used 30 frames ago stays, one of 31 goes, so sizes no longer asked for do
        // not pile up.
        std::erase_if(sheets_, [](const Target& sheet) { return Clock::Frame() - sheet.Used > Kept; });
        for (auto& sheet : sheets_)
            sheet.IsTaken = false;
        // Only the address is kept, so the target must live as long as the chain is used for this
        // picture.
        drawn_ = &drawn;
        source_ = drawn.Picture();
        ScreenPass::SetDepth(drawn.Depth());
    }

    const RenderTarget& EffectChain::Free(int width, int height)
    {
        auto free = std::ranges::find_if(
            sheets_, [&](const Target& sheet)
            { return !sheet.IsTaken && sheet.On->Width() == width && sheet.On->Height() == height; });
        // The targets sit behind pointers, so references given out earlier stay valid when the
        // list grows.
        if (free == sheets_.end())
            free = sheets_.insert(free, {std::make_unique<RenderTarget>(width, height, false)});
        free->IsTaken = true;
        free->Used = Clock::Frame();
        return *free->On;
    }

    void EffectChain::DrawOn(const RenderTarget& target, const Ref<Texture>& from, Material& material) const
    {
        const RenderTarget::Use use(target);
        material.Set("_MainTex", from);
        glDisable(GL_BLEND);
        ScreenPass::Draw(material);
        // The material lets go of the picture, which a later pass may draw on.
        material.Set("_MainTex", Ref<Texture>());
    }

    void EffectChain::Draw(Material& material)
    {
        const auto before = source_;
        const auto& target = Free(Width(), Height());
        DrawOn(target, before, material);
        source_ = target.Picture();
        // The camera's own picture matches no sheet and frees none. After that two sheets take
        // turns: the second effect draws on B and frees A, the third draws on A.
        for (auto& sheet : sheets_) // the next effect may draw on it
            if (sheet.On->Picture() == before)
                sheet.IsTaken = false;
    }

    Ref<Texture> EffectChain::Smaller(const Ref<Texture>& from, Material& material, int times)
    {
        // The size comes from the whole picture, not from the one read, so repeated calls do not
        // shrink it further. Very small pictures keep at least one pixel.
        const auto& target = Free(std::max(1, Width() / times), std::max(1, Height() / times));
        DrawOn(target, from, material);
        return target.Picture();
    }

    Ref<Texture> EffectChain::Sheet(const std::function<void()>& draw)
    {
        const auto& target = Free(Width(), Height());
        const RenderTarget::Use use(target);
        glClearColor(0, 0, 0, 0);
        glClear(GL_COLOR_BUFFER_BIT);
        draw();
        return target.Picture();
    }

    Ref<Texture> EffectChain::Blurred(const Ref<Texture>& from, float reach, int times)
    {
        constexpr float Taps = 4; // of the shader to each side
        auto& material = *WorldShaders::Get("Spread");
        // Steps are parts of the screen: a reach of 8 at a width of 1600 gives 0.00125, or 2
        // pixels for each tap.
        const float x = reach / Taps / static_cast<float>(Width()), y = reach / Taps / static_cast<float>(Height());
        auto picture = from;
        for (const float part : {1.0f, 0.45f}) // the second round evens out what the first has left
        {
            material.Set("_Step", std::array{x * part, 0.0f, 0.0f, 0.0f});
            picture = Smaller(picture, material, times);
            material.Set("_Step", std::array{0.0f, y * part, 0.0f, 0.0f});
            picture = Smaller(picture, material, times);
        }
        return picture;
    }
}
