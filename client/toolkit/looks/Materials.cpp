/*
 * Hands out the scene's materials and replaces those on renderers. OnWake publishes the instance
 * and indexes each look group by the textures of its materials; SetRandomMaterials later finds a
 * renderer's group through that index, so it has no effect before OnWake has run. Border colours
 * and dissolving work on copies, which leaves the shared originals as they were set.
 */
#include "client/toolkit/looks/Materials.h"

#include "base/Records.h"
#include "client/terrain/destroy/DestroyInfo.h"
#include "common/protocol/ETerraObject.h"
#include "common/util/Util.h"
#include "platform/world/MeshRenderer.h"

namespace Trelvane::Client
{
    RECORDS(Materials, MaterialGroup)

    namespace
    {
        const PropertyId Progress("_Progress");

        // Works on a copy, because setting the colour on the original would recolour everything
        // that uses it. A null original stays null.
        Ref<Material> Tinted(const Ref<Material>& original, Color color)
        {
            if (!original)
                return nullptr;
            auto tinted = MakeRef<Material>(*original);
            tinted->Set("_Color", color);
            return tinted;
        }

        // None for what belongs to no group.
        Ref<Material> AnotherLook(const Materials& all, const Ref<Material>& now, bool random)
        {
            // A missing material or one without a texture ends up at end(), the same as an unknown
            // texture.
            const auto texture = now ? now->MainTexture() : nullptr;
            const auto group = texture ? all.MaterialChangerDic.find(texture) : all.MaterialChangerDic.end();
            if (group == all.MaterialChangerDic.end())
                return nullptr;
            const auto& [from, to] = group->second;
            // Without random, or with an empty To, the group's From comes back. A random pick may
            // be the look already worn.
            return random && !to.empty() ? Util::Rnd.Pick(to) : from;
        }

        // Holds its own reference, so the material outlives a renderer that drops it meanwhile.
        Routine Vanish(Ref<Material> material, float seconds)
        {
            constexpr float Step = 0.04F; // seconds
            for (float progress = 0.7F; progress > 0;)
            {
                // With seconds at 1 each step takes off 0.04, so 0.7 is used up in 18 steps, or
                // about 0.72 seconds of waiting. The last value set is slightly below zero.
                // Seconds has to be positive for the progress to fall.
                progress -= Step / seconds;
                material->Set(Progress, progress);
                co_await Seconds{Step};
            }
        }
    }

    void Materials::OnWake()
    {
        I = this;
        for (const auto& group : MaterialChanger)
        {
            // From is indexed as well as every To, so a thing in any look of the group can be
            // changed again or set back.
            AddTextureToChanger(group.From, group);
            for (const auto& look : group.To)
                AddTextureToChanger(look, group);
        }
    }

    void Materials::AddTextureToChanger(const Material& from, const MaterialGroup& to)
    {
        // A texture leads to one group only: if two groups share it, the later one wins.
        if (const auto texture = from ? from->MainTexture() : nullptr)
            MaterialChangerDic[texture] = to;
    }

    const BorderMaterials& Materials::GetBorderMaterials(Color color) const
    {
        static std::map<Color, BorderMaterials> made;
        // Tinting happens only when the colour is new. Map nodes don't move, so references
        // returned earlier stay valid as colours are added.
        const auto [found, isNew] = made.try_emplace(color);
        if (isNew)
            found->second = {Tinted(Line, color), Tinted(Corner, color), color};
        return found->second;
    }

    const Materials::Material& Materials::GetDestroyColor(ETerraObject type) const
    {
        switch (type)
        {
        case ETerraObject::Trigger:
        case ETerraObject::RockBrown:
        case ETerraObject::Cube:
        case ETerraObject::Ice: return TerraWight;
        case ETerraObject::RockBlue:
        case ETerraObject::Column: return TerraBlue;
        case ETerraObject::RockYellow:
        case ETerraObject::Fort: return TerraYellow;
        default: return TerraRed;
        }
    }

    const Materials::Material& Materials::GetDestroyColor(const Transform& thing) const
    {
        return GetDestroyColor(DestroyInfo::GetDestroyType(thing));
    }

    void Materials::SetRandomMaterials(const Object& top, bool random) const
    {
        // Each slot is judged by its own texture and replaced in place; slots that belong to no
        // group keep their material.
        for (auto* renderer : top.GetComponentsBelow<MeshRenderer>())
            for (auto& material : renderer->Materials)
                if (auto look = AnotherLook(*this, material, random))
                    material = std::move(look);
    }

    void Materials::Dissolve(Renderer& renderer, float seconds, bool mini)
    {
        const auto& original = mini ? DissolveTerraDestroy : DissolveTerra;
        if (!original)
            return;
        // Each thing needs its own copy, since the falling progress would otherwise show on
        // everything that dissolves.
        auto vanishing = MakeRef<Platform::Material>(*original);
        // The old texture must be read before SetMaterial below overwrites the slot it comes from.
        if (const auto now = renderer.MaterialOf(0))
            vanishing->Set("_MainTex", now->MainTexture());
        MaterialsExt::SetMaterial(renderer, vanishing);
        Run(Vanish(vanishing, seconds));
    }

    // The number of slots is kept: a renderer with three gets the same material three times.
    void MaterialsExt::SetMaterial(Renderer& renderer, const Ref<Material>& material)
    {
        // A renderer without materials is plain: it gets one all the same.
        renderer.Materials.assign(std::max<size_t>(renderer.Materials.size(), 1), material);
    }
}
