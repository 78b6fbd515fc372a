/*
 * Swaps the materials of all renderers below an object for one, and remembers the old lists until
 * it is disabled.
 */
#include "platform/world/MaterialCover.h"

namespace Trelvane::Platform
{
    MaterialCover& MaterialCover::Put(Object& root, Ref<Platform::Material> material)
    {
        auto& cover = root.GetOrAddComponent<MaterialCover>();
        // Off before the change: a cover that was already on gives the old materials back first,
        // or OnEnable would remember the cover itself as the old one.
        cover.SetEnabled(false);
        cover.Material = std::move(material);
        cover.SetEnabled(true);
        return cover;
    }

    void MaterialCover::OnEnable()
    {
        if (!Material)
            return;
        for (auto* renderer : GetObject().GetComponentsBelow<Renderer>(true))
        {
            covered_.push_back({renderer, renderer->Materials});
            renderer->Materials = {Material};
        }
    }

    void MaterialCover::OnDisable()
    {
        // Renderers that have gone in the meantime are skipped.
        for (auto& entry : covered_)
            if (entry.Shown)
                entry.Shown->Materials = std::move(entry.Before);
        covered_.clear();
    }
}
