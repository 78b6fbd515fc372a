/*
 * Loads materials by name when they are first asked for and keeps them until the program ends, so
 * that callers of one name share one instance.
 */
#include "platform/world/WorldShaders.h"

#include <map>
#include <stdexcept>

namespace Trelvane::Platform
{
    const Ref<Material>& WorldShaders::Get(const std::string& name)
    {
        static std::map<std::string, Ref<Material>> known;
        // A new name gets an empty entry here; a failed load leaves it empty, so the next call
        // tries again.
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

    const Material& WorldShaders::Shadow(const Matrix& toScreen)
    {
        // Writes into the one shared material, so a reference kept from an earlier call shows the
        // new view too.
        const auto& material = Get("Shadow");
        for (int column = 0; column < 4; ++column)
            material->Set("_Column" + std::to_string(column),
                          std::array{toScreen.At(0, column), toScreen.At(1, column), toScreen.At(2, column),
                                     toScreen.At(3, column)});
        return *material;
    }

    const Ref<Material>& WorldShaders::Bright()
    {
        static const auto& bright = Get("Bright");
        return bright;
    }
}
