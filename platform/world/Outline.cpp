/*
 * Draws lines around the objects that carry an enabled outline. DrawAll first collects their
 * renderers in the list, each under a cover with its outline's colour and width, then draws them
 * into a mask, and finally lets the "Outline" material turn the mask into lines in the effect
 * chain.
 */
#include "platform/world/Outline.h"

#include <GLES3/gl3.h>

#include "platform/world/Camera.h"
#include "platform/world/Frustum.h"
#include "platform/world/Renderer.h"
#include "platform/world/WorldShaders.h"

namespace Trelvane::Platform
{
    namespace
    {
        constexpr float Widest = 15;
        std::vector<Outline*> outlines;
    }

    const std::vector<Outline*>& Outline::All()
    {
        return outlines;
    }

    void Outline::OnEnable()
    {
        outlines.push_back(this);
    }

    void Outline::OnDisable()
    {
        std::erase(outlines, this);
    }

    void Outline::DrawAll(EffectChain& chain, const Camera& camera, DrawList& list)
    {
        const Frustum frustum(camera.ToScreen());
        list.Begin(camera);
        float widest = 0;
        for (const auto* outline : outlines)
        {
            // The shapes are drawn in the colours of their lines; the glow says how these are.
            const float width = std::clamp(outline->Width, 0.0f, Widest) / Widest;
            // The mask holds widths as a share of 15: a width of 6 is stored as 0.4. The widest
            // goes to the material in full, as 6.
            widest = std::max(widest, width * Widest);
            const bool isSeenOnly = outline->Mode == EOutline::OutlineVisible;
            list.SetCover({WorldShaders::Get("OutlineMask").get(),
                           outline->Color.WithAlpha(1),
                           {width, isSeenOnly ? 1.0f : 0.0f, 0, 1}});
            // Renderers that cast no shadow get no outline, nor do those on layers the camera
            // doesn't see or outside its view.
            for (const auto* renderer : outline->GetComponentsBelow<Renderer>())
                if (renderer->IsEnabled() && renderer->CastsShadow && camera.Sees(renderer->GetObject().Layer) &&
                    frustum.Touches(renderer->Box()))
                    renderer->Draw(list);
        }
        // Taken off before the early return too, so the cover doesn't stay on the list.
        list.SetCover({});
        if (list.IsEmpty())
            return;
        // The mask is drawn only once it is known that there is something in it.
        const auto mask = chain.Sheet([&list] { list.DrawSolid(); });
        auto& material = *WorldShaders::Get("Outline");
        material.Set("_MaskTex", mask);
        material.Set("_Widest", widest);
        chain.Draw(material);
    }
}
