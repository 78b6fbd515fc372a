#pragma once

#include "platform/maths/Vector3.h"
#include "platform/objects/Component.h"

namespace Trelvane::Platform
{
    class FogMask;
}

namespace Trelvane::Client
{
    // Keeps dark what the hero has not seen yet.
    struct FogOfWar final : Component
    {
        static inline Link<FogOfWar> I;

        Required<FogMask> Overlay;
        bool IsFogEnabled = true; // the player's option
        float BrushSize = 0;      // in pixels of a mask of RTSize
        float RTSize = 512;
        float Width = 0; // of the map with its surroundings
        float Height = 0;

        FIELDS_AFTER(Component, Overlay, RTSize)

        void Init();
        void OpenFog(Vector3 terraPosition);
        void RevealMap(Vector3 pos);
        void RevealMap(Vector3 pos, float vision);
        void SetVisionSize(float vision);
        void Show(bool show);
        void SetFogEnabled(bool enable);

        void OnWake() override;

    private:
        Vector3 lastPos_ = Vector3::Nowhere;
        bool currentShow_ = true;
    };
}
