#include "platform/world/WorldShaders.h"

#include <map>
#include <stdexcept>

namespace Trelvane::Platform
{
    const Ref<Material>& WorldShaders::Get(const std::string& name)
    {
        static std::map<std::string, Ref<Material>> known;
        auto& material = known[name];
        if (!material)
            material = Resources::Load<Material>("shaders/" + name);
        if (!material)
            throw std::runtime_error("the shader " + name + " is missing");
        return material;
    }

    const Ref<Material>& WorldShaders::Plain()
    {
        static const auto& plain = Get("Solid");
        return plain;
    }

    const Ref<Material>& WorldShaders::Bright()
    {
        static const auto& bright = Get("Bright");
        return bright;
    }
}
