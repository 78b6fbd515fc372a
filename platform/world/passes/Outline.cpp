/*
 * Keeps a list of the enabled outlines and draws them over a camera's picture in two rounds, first
 * lines and then masks. OnEnable and OnDisable fill and empty the list. DrawAll has DrawShapes
 * make a sheet of flat colours for each round and hands it to a shader that lays it over the
 * picture.
 */
#include "platform/world/passes/Outline.h"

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

        // A sheet with the shapes in their colours, which are not blended; none when there is no shape to be seen.
        Ref<Texture> DrawShapes(EffectChain& chain, const Camera& camera, DrawList& list,
                                const std::function<Color(const Outline&)>& colorOf)
        {
            const Frustum frustum(camera.ToScreen());
            list.Begin(camera);
            for (const auto* outline : outlines)
            {
                const Color color = colorOf(*outline);
                if (color.A <= 0)
                    continue;
                const bool isSeenOnly = outline->Mode == EOutline::OutlineVisible;
                // The cover is drawn opaque, and the alpha goes to the shader as a number of its
                // own, next to the flag for shapes that count only where they are seen.
                list.SetCover({WorldShaders::Get("OutlineMask").get(),
                               color.WithAlpha(1),
                               {color.A, isSeenOnly ? 1.0f : 0.0f, 0, 1}});
                for (const auto* renderer : outline->GetComponentsBelow<Renderer>())
                    if (renderer->IsEnabled() && renderer->CastsShadow && camera.Sees(renderer->GetObject().Layer) &&
                        frustum.Touches(renderer->Box()))
                        renderer->Draw(list);
            }
            list.SetCover({});
            // An empty list gives no sheet, so DrawAll leaves that round out.
            return list.IsEmpty() ? nullptr : chain.Sheet([&list] { list.DrawSolid(); });
        }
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
        // Filled by the lambda while DrawShapes runs, so it may be read only after that.
        float widest = 0;
        const auto lines = DrawShapes(chain, camera, list,
                                      [&widest](const Outline& outline)
                                      {
                                          const float width = std::clamp(outline.Width, 0.0f, Widest);
                                          widest = std::max(widest, width);
                                          // The width travels as alpha: 5 pixels become 5 / 15 =
                                          // 0.33. A width of 0 gives alpha 0, and DrawShapes skips
                                          // the outline.
                                          return outline.Color.WithAlpha(width / Widest);
                                      });
        if (lines)
        {
            auto& material = *WorldShaders::Get("Outline");
            material.Set("_MaskTex", lines);
            material.Set("_Widest", widest);
            chain.Draw(material);
        }
        if (const auto masks = DrawShapes(chain, camera, list, &Outline::Mask))
        {
            auto& material = *WorldShaders::Get("Overlay");
            material.Set("_MaskTex", masks);
            chain.Draw(material);
        }
    }
}
