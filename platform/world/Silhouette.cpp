/*
 * Keeps a list of the enabled silhouettes and draws their objects in two rounds, those with
 * IsFirst last. Each round paints the covered parts in the silhouette's colour, then draws figures
 * solid again.
 */
#include "platform/world/Silhouette.h"

#include <GLES3/gl3.h>

#include "platform/world/Camera.h"
#include "platform/world/Frustum.h"
#include "platform/world/Renderer.h"
#include "platform/world/WorldShaders.h"

namespace Trelvane::Platform
{
    namespace
    {
        std::vector<Silhouette*> silhouettes;
    }

    void Silhouette::OnEnable()
    {
        silhouettes.push_back(this);
    }

    void Silhouette::OnDisable()
    {
        std::erase(silhouettes, this);
    }

    void Silhouette::DrawAll(const Camera& camera, DrawList& list)
    {
        if (silhouettes.empty())
            return;
        const Frustum frustum(camera.ToScreen());
        const auto add = [&](const Silhouette& silhouette)
        {
            // Renderers that cast no shadow are left out, which sprites are by default.
            for (const auto* renderer : silhouette.GetComponentsBelow<Renderer>())
                if (renderer->IsEnabled() && renderer->CastsShadow && camera.Sees(renderer->GetObject().Layer) &&
                    frustum.Touches(renderer->Box()))
                    renderer->Draw(list);
        };
        for (const bool isFirst : {false, true})
        {
            list.Begin(camera);
            for (const auto* silhouette : silhouettes)
                if (silhouette->Color.A > 0 && silhouette->IsFirst == isFirst)
                {
                    list.SetCover({WorldShaders::Get("Hidden").get(), silhouette->Color, Platform::Color::Clear});
                    add(*silhouette);
                }
            // Without this the solid drawing below would take the last silhouette's colour.
            list.SetCover({});
            if (list.IsEmpty())
                continue;
            // Passes only where something nearer has already left its depth.
            glDepthFunc(GL_GREATER);
            list.DrawClear();
            glDepthFunc(GL_LEQUAL);

            // Whoever stands before another has been painted over: he is drawn once more.
            list.Begin(camera);
            // The first round draws all of them again, the second only those with IsFirst, whose
            // marks therefore stay on the other figures.
            for (const auto* silhouette : silhouettes)
                if (silhouette->IsFirst || !isFirst)
                    add(*silhouette);
            list.DrawSolid();
        }
    }
}
