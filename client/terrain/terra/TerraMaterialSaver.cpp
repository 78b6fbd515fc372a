/*
 * Swaps the materials of a terra's renderers for a gray one and later writes the saved ones back.
 * SaveMats has to come first, because RestoreMaterials knows only what the map holds. The
 * restoring routine works on a sorted copy, so changes to the map do not disturb it.
 */
#include "client/terrain/terra/TerraMaterialSaver.h"

#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/looks/Materials.h"
#include "platform/world/Renderer.h"

namespace Trelvane::Client
{
    TerraMaterialSaver::TerraMaterialSaver(TerraDataBehaviour& terra) : terra_(&terra) {}

    void TerraMaterialSaver::SaveMats()
    {
        // A routine still running would give colours back to renderers that are about to turn
        // gray.
        restoring_.Stop();
        mats_.clear();
        AddMaterialsFrom(terra_->GetObject());
    }

    void TerraMaterialSaver::AddMaterialsFrom(const Object& target)
    {
        for (auto* renderer : target.GetComponentsBelow<Renderer>(true))
            if (mats_.try_emplace(renderer, renderer->Materials).second)
                MaterialsExt::SetMaterial(*renderer, Materials::I->TerraGrey);
    }

    void TerraMaterialSaver::RestoreMaterials(bool immediate)
    {
        // A call during a running restore does nothing, even if it asks for an immediate one.
        if (!restoring_.IsRunning())
            restoring_ = FrameLoop::Hub().Run(ShowMat(terra_, PrepareObjects(), immediate));
    }

    // What can be seen comes first, the nearest of it before all.
    std::vector<TerraMaterialSaver::Saved> TerraMaterialSaver::PrepareObjects() const
    {
        std::vector<Saved> sorted;
        std::ranges::copy_if(mats_, std::back_inserter(sorted), [](const auto& saved) { return saved.first.Get(); });
        // False sorts before true, hence the negation.
        std::ranges::sort(
            sorted, {}, [hero = PlayerLinks::PlayerPosition.XZ()](const Saved& saved)
            { return std::pair(!saved.first->IsVisible(), Vector2::Distance(hero, saved.first->Box().Center.XZ())); });
        return sorted;
    }

    Routine TerraMaterialSaver::ShowMat(Link<TerraDataBehaviour> terra, std::vector<Saved> sorted, bool immediate)
    {
        int shown = 0;
        for (const auto& [renderer, materials] : sorted)
        {
            // The renderer may have been destroyed while the routine waited.
            if (renderer)
                renderer->Materials = materials;
            // With the limit at 10, 25 renderers bring a pause after the 11th and the 22nd.
            if (!immediate && ++shown % (ShowObjectPerFrame + 1) == 0)
                co_await NextFrame{};
        }
        if (terra)
            terra->ShowDecales(true);
    }
}
