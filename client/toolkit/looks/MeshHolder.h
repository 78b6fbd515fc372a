#pragma once

#include <functional>
#include <vector>

#include "platform/drawing/Material.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    enum class EEnergy : int;
}

namespace Trelvane::Platform
{
    class Renderer;
}

namespace Trelvane::Client
{
    // Knows an object's own materials, so that it can look like a ghost, a ruin or a thing that is being built for
    // a while. Effects and marks on it are left alone.
    struct MeshHolder : Component
    {
        using Material = Ref<Platform::Material>;

        std::vector<std::vector<Material>> Mats; // of each renderer, as it was found
        std::vector<Link<Renderer>> Meshs;       // found when it wakes
        Material Current;                        // the last one that was put on all; may be none

        FIELDS_AFTER(Component)

        void OnWake() override { Collect(); }

        using Filter = std::function<bool(const Renderer&)>;
        void SetMaterial(const Material& color);
        void SetMaterial(const Material& color, const Filter& filter);
        void ResetMaterial();
        void ForgetGone(); // for whom it is nothing unusual that parts of him go

        // A building that grows with its work: 0 to 1.
        void DissolveBuildActivate(bool gold);
        void SetDissolveCoef(float coef);

        // The same by itself, in so many seconds; it goes on while the object is switched off.
        void DissolveBuildTimed(float seconds);
        void DissolveEnergy(EEnergy energy, float seconds);
        void Dissolve(const Material& look, float seconds);

    private:
        void Collect();
    };
}
