/*
 * Keeps the list of enabled renderers, enters them in the grid, and finds the material for each
 * part of what they show.
 */
#include "platform/world/Renderer.h"

#include "platform/time/Clock.h"
#include "platform/world/WorldShaders.h"

namespace Trelvane::Platform
{
    namespace
    {
        std::vector<Renderer*> renderers;
    }

    const std::vector<Renderer*>& Renderer::All()
    {
        return renderers;
    }

    void Renderer::OnEnable()
    {
        // Its index in the list, so that OnDisable needs no search.
        place_ = static_cast<int>(renderers.size());
        renderers.push_back(this);
        RendererGrid::Current().Add(*this);
    }

    void Renderer::OnDisable()
    {
        // The last one fills the gap: of five, disabling place 1 moves place 4 there. The order of
        // the list is therefore not kept.
        renderers[static_cast<size_t>(place_)] = renderers.back();
        renderers.back()->place_ = place_;
        renderers.pop_back();
        RendererGrid::Current().Remove(*this);
    }

    Ref<Material> Renderer::MaterialOf(size_t part) const
    {
        // With two materials, parts 1 and 2 both get the second; an empty list or slot gives the
        // plain one.
        if (!Materials.empty())
            if (const auto& own = Materials[std::min(part, Materials.size() - 1)])
                return own;
        return WorldShaders::Plain();
    }

    Material& Renderer::OwnMaterial(size_t part)
    {
        if (!hasOwn_)
        {
            Materials.resize(std::max(Materials.size(), part + 1));
            // Copies, so that changes don't reach other renderers that share the material.
            for (size_t i = 0; i < Materials.size(); ++i)
                Materials[i] = MakeRef<Material>(*MaterialOf(i));
            hasOwn_ = true;
        }
        return *Materials[std::min(part, Materials.size() - 1)];
    }

    void Renderer::MarkSeen() const
    {
        seen_ = Clock::Frame();
    }

    bool Renderer::IsVisible() const
    {
        // The previous frame counts too, as this one may not be drawn yet.
        return seen_ >= Clock::Frame() - 1;
    }
}
