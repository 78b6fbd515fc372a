#pragma once

#include "platform/drawing/Material.h"
#include "platform/objects/Component.h"
#include "platform/world/Renderer.h"

namespace Trelvane::Platform
{
    // One material on everything below an object for as long as this is on; then the old ones are back. What joins
    // the tree in the meantime keeps its own.
    class MaterialCover final : public Component
    {
    public:
        FIELDS_AFTER(Component, Material)

        static MaterialCover& Put(Object& root, Ref<Platform::Material> material);

        Ref<Platform::Material> Material;

        void OnEnable() override;
        void OnDisable() override;

    private:
        struct Covered
        {
            Link<Renderer> Shown;
            std::vector<Ref<Platform::Material>> Before;
        };
        std::vector<Covered> covered_;
    };
}
