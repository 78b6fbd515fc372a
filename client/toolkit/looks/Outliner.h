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
        std::map<Ref<Material>, Ref<Shader>> Shaders; // its copies, and what each was drawn with

        FIELDS_AFTER(Component)

        void Outline(bool isOutline, Color color);
        void SetColor(Color color); // of the whole body

    private:
        std::vector<Renderer*> Bodies() const;
        const std::vector<Ref<Material>>& OwnMaterials(Renderer& body);
    };
}
