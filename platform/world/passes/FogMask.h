#pragma once

#include "platform/maths/Rect.h"
#include "platform/world/passes/CameraEffect.h"

namespace Trelvane::Platform
{
    // Hides the parts of a map where nobody has been yet.
    class FogMask final : public CameraEffect
    {
    public:
        FIELDS_AFTER(CameraEffect, Area, Brush, Color, Cells)

        Rect Area{-100, -100, 200, 200}; // of the map, on the ground
        float Brush = 12;                // metres around a point that are revealed
        Platform::Color Color{0.03f, 0.04f, 0.1f, 0.94f};
        int Cells = 128; // along each side of the map; Hide takes a new number over

        void Reveal(Vector3 point);
        void Hide(); // everything again
        bool IsSeen(Vector3 point) const;

        void OnWake() override;
        void Change(EffectChain& chain, const Camera& camera) override;
        bool ReadsDepth() const override { return true; }

    private:
        Picture seen_; // how much, in its red part; the row with the greatest z first
        Ref<Texture> texture_;
        bool isChanged_ = true;
    };
}
