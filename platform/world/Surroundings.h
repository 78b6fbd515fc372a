#pragma once

#include "platform/drawing/Material.h"
#include "platform/objects/Component.h"

namespace Trelvane::Platform
{
    // What lies around everything in a scene: sky, the light that comes from all sides, and fog. The newest enabled
    // one holds.
    class Surroundings final : public Component
    {
    public:
        FIELDS_AFTER(Component, Sky, AmbientSky, AmbientEquator, AmbientGround, HasFog, FogColor, FogStart, FogEnd)

        Ref<Material> Sky; // none: the common one, "shaders/Sky"
        Color AmbientSky{0.30f, 0.36f, 0.56f};
        Color AmbientEquator{0.34f, 0.27f, 0.30f};
        Color AmbientGround{0.25f, 0.16f, 0.12f};
        bool HasFog = true;
        Color FogColor{0.31f, 0.21f, 0.22f};
        float FogStart = 30; // metres from the camera
        float FogEnd = 200;  // nothing but fog from here on

        // One is made where there is none.
        static Surroundings& Current();

        void OnEnable() override;
        void OnDisable() override;
    };
}
