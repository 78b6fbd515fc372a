#pragma once

#include <map>

#include "platform/drawing/Material.h"
#include "platform/objects/Component.h"

namespace Trelvane::Platform
{
    class Renderer;
}

namespace Trelvane::Client
{
    // Colours the edges of a unit. Many units share their materials, so it works on copies of its own.
    struct Outliner : Component
    {
        std::map<Ref<Platform::Material>, Ref<Shader>> Shaders; // its copies, and what each was drawn with

        FIELDS_AFTER(Component)

        void Outline(bool isOutline, Platform::Color color);
        void SetColor(Platform::Color color); // of the whole body

    private:
        std::vector<Platform::Renderer*> Bodies() const;
        const std::vector<Ref<Platform::Material>>& OwnMaterials(Platform::Renderer& body);
    };
}
