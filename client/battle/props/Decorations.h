#pragma once

#include "platform/maths/Color.h"
#include "platform/maths/Vector3.h"
#include "platform/objects/Component.h"
#include "platform/world/Light.h"
#include "platform/world/WorldText.h"

namespace Trelvane::Client
{
    // Small motions of things that only stand about.

    // Floats its target up and down, and may tumble it. Its speeds are those of one frame in sixty.
    struct LevitationEffect : Component
    {
        float FloatRadius = 0.3f;
        float FloatSpeedMin = 0.002f, FloatSpeedMax = 0.003f;
        bool Rotate = false;
        float RotationSpeedMin = 0.05f, RotationSpeedMax = 1;
        Link<Transform> Target; // none: the first child

        FIELDS_AFTER(Component, FloatRadius, FloatSpeedMin, FloatSpeedMax, Rotate, RotationSpeedMin, RotationSpeedMax,
                     Target)

        void OnStart() override;
        void OnFrame() override;

    private:
        Vector3 tumble_;
        float floatBasePosition_ = 0, floatPosition_ = 0, floatSpeed_ = 0;
    };

    // Lies flat, however its parent is turned.
    struct GlobalRotationAtStart : Component
    {
        Vector3 TargetRotation{90, -180, 90};

        FIELDS_AFTER(Component, TargetRotation)

        void OnStart() override;
    };

    // Spins about its own axes, and takes a second to get going.
    struct LocalUpdateRotation : Component
    {
        Vector3 RotateV; // degrees a second
        float Timer = 0;

        FIELDS_AFTER(Component, RotateV, Timer)

        void OnFrame() override;
    };

    // These two spin about the vertical: briskly, and slowly.
    struct Rotate : Component
    {
        FIELDS_AFTER(Component)

        void OnFrame() override;
    };

    struct RotateObject : Component
    {
        FIELDS_AFTER(Component)

        void OnFrame() override;
    };

    // Goes on its way for ever. Its step is that of one frame in sixty.
    struct Move : Component
    {
        Vector3 Motion{0, 0, 1};

        FIELDS_AFTER(Component, Motion)

        void OnFrame() override;
    };

    // A number that rises and fades.
    struct HealthAnimUp : Component
    {
        Required<WorldText> Helth;

        FIELDS_AFTER(Component, Helth)

        void OnStart() override;
        void OnFrame() override;
    };

    // A light that swells and sinks.
    struct LightChange : Component
    {
        Required<Light> Fadelight;
        float TargetT = 2; // seconds of one round
        float MinIntensity = 0, MaxIntensity = 1;

        FIELDS_AFTER(Component, Fadelight, TargetT, MinIntensity, MaxIntensity)

        void OnFrame() override;

    private:
        float clock_ = 0;
    };
}
