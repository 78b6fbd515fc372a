/*
 * Stores the original materials per renderer and a handle to the routine that restores them;
 * AddMaterialsFrom lets objects that join a gray terra later be saved too.
 */
#pragma once

#include <map>
#include <vector>

#include "base/Ref.h"
#include "platform/objects/Component.h"

namespace Trelvane::Platform
{
    class Material;
    class Renderer;
}

namespace Trelvane::Client
{
    struct TerraDataBehaviour;

    // Turns a terra gray, and later gives it its colours back, beginning near the hero.
    class TerraMaterialSaver
    {
    public:
        static constexpr int ShowObjectPerFrame = 10;

        explicit TerraMaterialSaver(TerraDataBehaviour& terra);

        void SaveMats();
        void AddMaterialsFrom(const Object& target);
        void RestoreMaterials(bool immediate);

    private:
        using Saved = std::pair<Link<Renderer>, std::vector<Ref<Material>>>;

        std::vector<Saved> PrepareObjects() const;
        // Static and with parameters by value, so the routine owns its data and does not need the
        // saver between frames.
        static Routine ShowMat(Link<TerraDataBehaviour> terra, std::vector<Saved> sorted, bool immediate);

        Link<TerraDataBehaviour> terra_;
        std::map<Link<Renderer>, std::vector<Ref<Material>>> mats_;
        RoutineLink restoring_;
    };
}
