#pragma once

#include "platform/maths/Curve.h"
#include "platform/objects/Transform.h"
#include "platform/world/passes/CameraEffect.h"

// The effects that players and developers switch. Each is a shader of its own name and the numbers that it takes.
namespace Trelvane::Platform
{
    // Sharp at one distance only.
    struct DepthOfField final : CameraEffect
    {
        FIELDS_AFTER(CameraEffect, Focus, Distance, Range, Strength)

        Link<Transform> Focus; // what is sharp; without one the distance counts
        float Distance = 12;
        float Range = 8;    // metres before and behind it that stay sharp
        float Strength = 8; // pixels

        void Change(EffectChain& chain, const Camera& camera) override;
        bool ReadsDepth() const override { return true; }
    };

    // Sharp in a band across the picture, as if the world were a model.
    struct TiltShift final : CameraEffect
    {
        FIELDS_AFTER(CameraEffect, Middle, Width, Strength)

        float Middle = 0.45f; // from below, in parts of the picture
        float Width = 0.35f;
        float Strength = 8; // pixels

        void Change(EffectChain& chain, const Camera& camera) override;
    };

    // Corners and folds lie in the shade.
    struct AmbientOcclusion final : CameraEffect
    {
        FIELDS_AFTER(CameraEffect, Radius, Strength)

        float Radius = 0.7f; // metres
        float Strength = 0.9f;

        void Change(EffectChain& chain, const Camera& camera) override;
        bool ReadsDepth() const override { return true; }
    };

    // Rays of the sun in the dust, where it is in front of the camera.
    struct SunShafts final : CameraEffect
    {
        FIELDS_AFTER(CameraEffect, Color, Strength)

        Platform::Color Color{1, 0.7f, 0.45f};
        float Strength = 0.5f;

        void Change(EffectChain& chain, const Camera& camera) override;
        bool ReadsDepth() const override { return true; }
    };

    // Small forms stand out.
    struct Contrast final : CameraEffect
    {
        FIELDS_AFTER(CameraEffect, Strength)

        float Strength = 0.5f;

        void Change(EffectChain& chain, const Camera& camera) override;
    };

    // What is bright shines beyond its edges.
    struct Bloom final : CameraEffect
    {
        FIELDS_AFTER(CameraEffect, Threshold, Strength, Reach)

        float Threshold = 0.7f;
        float Strength = 0.8f;
        float Reach = 40; // pixels

        void Change(EffectChain& chain, const Camera& camera) override;
    };

    // Dark corners, where colours also run apart.
    struct Vignette final : CameraEffect
    {
        FIELDS_AFTER(CameraEffect, Strength, Aberration)

        float Strength = 0.45f;
        float Aberration = 1.5f; // pixels

        void Change(EffectChain& chain, const Camera& camera) override;
    };

    // Lines around forms: where the distance jumps, and as far as asked where colours do.
    struct EdgeDetection final : CameraEffect
    {
        FIELDS_AFTER(CameraEffect, Color, Width, OfColors)

        Platform::Color Color{0, 0, 0, 0.85f};
        float Width = 1; // pixels
        float OfColors = 0;

        void Change(EffectChain& chain, const Camera& camera) override;
        bool ReadsDepth() const override { return true; }
    };

    // Dust that lies on the ground.
    struct HeightFog final : CameraEffect
    {
        FIELDS_AFTER(CameraEffect, Color, Height, Depth, Density, Haze)

        Platform::Color Color{0.45f, 0.3f, 0.26f};
        float Height = 0;      // here it is half as dense as below
        float Depth = 1.5f;    // metres in which it thins out
        float Density = 0.06f; // part that a metre of it hides
        float Haze = 0;        // the last part of the camera's range, in which everything fades into it

        void Change(EffectChain& chain, const Camera& camera) override;
        bool ReadsDepth() const override { return true; }
    };

    // Each colour through a curve of its own. Who changes a curve calls Refresh.
    struct ColorCurves final : CameraEffect
    {
        FIELDS_AFTER(CameraEffect, Red, Green, Blue, Saturation)
        OPERATIONS(&ColorCurves::Refresh)

        Curve Red, Green, Blue;
        float Saturation = 1;

        void Refresh() { table_ = nullptr; }
        void Change(EffectChain& chain, const Camera& camera) override;

    private:
        Ref<Texture> table_;
    };
}
