/*
 * Draws a unit's renderers with the outline shader or in one colour, leaving particle systems out.
 * Both jobs go through Bodies and then OwnMaterials, which swaps shared materials for copies and
 * notes in Shaders what each copy was drawn with. Switching the outline off puts those shaders
 * back and leaves the copies on the body for the next time.
 */
#include "client/toolkit/looks/Outliner.h"

#include "base/Records.h"
#include "client/toolkit/looks/Materials.h"
#include "platform/world/effects/ParticleSystem.h"

namespace Trelvane::Client
{
    RECORDS(Outliner)

    void Outliner::Outline(bool isOutline, Color color)
    {
        if (!isOutline)
        {
            for (const auto& [material, shader] : Shaders)
                material->SetShader(shader);
            return;
        }
        if (!Materials::I || !Materials::I->OutlineShader)
            return;
        constexpr float Width = 0.2F;
        for (auto* body : Bodies())
            for (const auto& material : OwnMaterials(*body))
            {
                material->SetShader(Materials::I->OutlineShader->Shader());
                material->Set("_Color", Color::White);
                material->Set("_OutlineColor", color);
                // Divided by the scale along Z to make up for the body's size: at scale 2 it is
                // 0.2 / 2 = 0.1.
                material->Set("_Outline", Width / body->GetTransform().WorldScale().Z);
            }
    }

    void Outliner::SetColor(Color color)
    {
        for (auto* body : Bodies())
            for (const auto& material : OwnMaterials(*body))
                material->Set("_Color", color);
    }

    std::vector<Renderer*> Outliner::Bodies() const
    {
        auto all = GetComponentsBelow<Renderer>();
        std::erase_if(all, [](const Renderer* one) { return one->GetComponent<ParticleSystem>(); });
        return all;
    }

    const std::vector<Ref<Material>>& Outliner::OwnMaterials(Renderer& body)
    {
        std::erase_if(Shaders, [](const auto& entry) { return entry.first.use_count() == 1; }); // no longer worn
        // An empty list gets one slot, which the loop then fills with a copy.
        body.Materials.resize(std::max<size_t>(body.Materials.size(), 1));
        // A key of Shaders is a copy already: copying it again while outlined would note the
        // outline shader as its first one.
        for (size_t i = 0; i < body.Materials.size(); ++i)
            if (!Shaders.contains(body.Materials[i]))
            {
                body.Materials[i] = MakeRef<Material>(*body.MaterialOf(i));
                Shaders[body.Materials[i]] = body.Materials[i]->Shader();
            }
        return body.Materials;
    }
}
