/*
 * Disguises the renderers below an object with other materials and puts the originals back.
 * Collect saves renderers in Meshs and their materials in Mats under the same index, and
 * ResetMaterial relies on that pairing. Current is the material last put on through SetMaterial,
 * and SetDissolveCoef writes the progress into it. The timed looks bypass Current: they give the
 * parts a copy of their own, let a routine drive it and end with ResetMaterial.
 */
#include "client/toolkit/looks/MeshHolder.h"

#include "base/Records.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/Tags.h"
#include "client/toolkit/looks/Materials.h"
#include "common/equipment/combat/EEnergy.h"
#include "platform/time/Clock.h"
#include "platform/time/FrameLoop.h"
#include "platform/world/Renderer.h"
#include "platform/world/effects/ParticleSystem.h"

namespace Trelvane::Client
{
    RECORDS(MeshHolder)

    namespace
    {
        const PropertyId Progress("_Progress");

        // Parts rejected here are not saved, so they keep their own materials through every change
        // of look.
        bool IsHeld(const Renderer& renderer)
        {
            const auto& object = renderer.GetObject();
            return !object.GetComponent<ParticleSystem>() && object.Name != "Selector" && object.Tag != Tags::Effect;
        }

        Ref<Material> CopyOf(const Ref<Material>& original)
        {
            return original ? MakeRef<Material>(*original) : nullptr;
        }

        // The holder may be gone before the time is up, hence the link that is tested at the end;
        // the material is kept alive by the routine itself.
        Routine Grow(Link<MeshHolder> holder, Ref<Material> look, float seconds)
        {
            const double start = Clock::Seconds();
            for (float passed = 0; passed < seconds;)
            {
                passed = static_cast<float>(Clock::Seconds() - start);
                // Progress runs from 0.5 to about 0.75: with 2 seconds, 1 second passed gives
                // 0.625. If seconds is zero the loop is skipped, so nothing is divided by it and
                // the reset comes at once.
                look->Set(Progress, 0.5F + passed / (4 * seconds));
                co_await Seconds{0.1F};
            }
            if (holder)
                holder->ResetMaterial();
        }
    }

    void MeshHolder::Collect()
    {
        // Collecting again while a disguise is on would save the disguise as the original, so a
        // filled list is left alone.
        if (!Meshs.empty())
            return;
        // What lands while another screen is open belongs to a world that is switched off.
        for (auto* renderer : GetObject().GetComponentsBelow<Renderer>(!IsActive()))
            if (IsHeld(*renderer))
            {
                Meshs.emplace_back(renderer);
                Mats.push_back(renderer->Materials);
            }
    }

    void MeshHolder::SetMaterial(const Material& color)
    {
        Collect();
        // all_of is true for an empty list, which is why emptiness is tested separately below.
        const bool isWhole = std::ranges::all_of(Meshs, [](const auto& mesh) { return mesh.Get() != nullptr; });
        if (Meshs.empty() || !isWhole)
        {
            // One lost part cancels the whole change: the others go back to their originals, and
            // further calls end here too until ForgetGone has dropped it.
            if (!isWhole)
                ResetMaterial();
            Log::Error("Mo mesh for " + ToText());
            return;
        }
        SetMaterial(color, [](const Renderer&) { return true; });
    }

    // Doesn't collect by itself, so it does nothing until the parts have been gathered. Current
    // changes even if the filter accepts no part.
    void MeshHolder::SetMaterial(const Material& color, const Filter& filter)
    {
        if (Meshs.empty())
            return;
        for (const auto& mesh : Meshs)
            if (mesh && filter(*mesh))
                MaterialsExt::SetMaterial(*mesh, color);
        Current = color;
    }

    void MeshHolder::ResetMaterial()
    {
        // A part that is gone doesn't keep the others in disguise.
        for (size_t i = 0; i < Meshs.size(); ++i)
            if (Meshs[i])
                Meshs[i]->Materials = Mats[i];
            else
                Log::Error("ResetMaterial " + Name() + " Ошибка: a part is gone", EColor::Building);
    }

    void MeshHolder::ForgetGone()
    {
        // Goes from the back so that erasing doesn't shift entries still to be visited. Both lists
        // lose the same index, or later resets would hand parts the wrong materials.
        for (size_t i = Meshs.size(); i-- > 0;)
            if (!Meshs[i])
            {
                const auto at = static_cast<std::ptrdiff_t>(i);
                Meshs.erase(Meshs.begin() + at);
                Mats.erase(Mats.begin() + at);
            }
    }

    void MeshHolder::DissolveBuildActivate(bool gold)
    {
        if (!Materials::I)
            return;
        // A copy, because SetDissolveCoef writes into Current and would otherwise change the
        // shared material for every building.
        SetMaterial(CopyOf(gold ? Materials::I->DissolveBuildingGold : Materials::I->DissolveBuilding));
        SetDissolveCoef(0);
    }

    void MeshHolder::SetDissolveCoef(float coef)
    {
        // Coefficient 0 gives 0.5, 0.4 gives 0.6 and 1 gives 0.75, the same range the timed
        // routine covers. Values outside 0 to 1 are not clamped.
        if (Current)
            Current->Set(Progress, 0.5F + 0.25F * coef);
    }

    void MeshHolder::DissolveBuildTimed(float seconds)
    {
        if (Materials::I)
            Dissolve(Materials::I->DissolveBuilding, seconds);
    }

    // These looks read the progress the other way round than a building's: the body goes.
    void MeshHolder::DissolveEnergy(EEnergy energy, float seconds)
    {
        if (!Materials::I)
            return;
        switch (energy)
        {
        case EEnergy::Fire: return Dissolve(Materials::I->DissolveFire, seconds);
        case EEnergy::Ice: return Dissolve(Materials::I->DissolveIce, seconds);
        // Any energy other than fire and ice takes the electric look.
        default: return Dissolve(Materials::I->DissolveElectro, seconds);
        }
    }

    void MeshHolder::Dissolve(const Material& look, float seconds)
    {
        auto own = CopyOf(look);
        if (!own)
            return;
        Collect();
        // Sets the parts directly, so lost ones are skipped instead of cancelling the change, and
        // Current stays as it was.
        for (const auto& mesh : Meshs)
            if (mesh)
                MaterialsExt::SetMaterial(*mesh, own);
        FrameLoop::Hub().Run(Grow(this, own, seconds));
    }
}
