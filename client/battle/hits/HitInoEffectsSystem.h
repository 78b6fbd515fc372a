#pragma once

#include <string>

#include "client/battle/hits/HitInfoTypeE.h"
#include "platform/objects/Component.h"
#include "platform/time/Ease.h"

namespace Trelvane::Client
{
    struct HitInfoElementController;

    // The numbers and words that fly off units. Without it in the scene they are not shown.
    struct HitInoEffectsSystem : Component
    {
        static inline Link<HitInoEffectsSystem> I;

        Required<HitInfoElementController> ElementPrefab, IcoTextPrefab;
        Link<Object> Root; // none: the canvas that the world's screen has for them
        float LifeTime = 3;
        float DistanceMultipiler = 2; // metres that a hit flies on beyond its target
        float HealDistance = 150;     // units of the canvas
        float Noise = 40;
        float ScaleFactor = 1.5f;
        EEase Fly = EEase::OutQuad;

        FIELDS_AFTER(Component, ElementPrefab, IcoTextPrefab, Root, LifeTime, DistanceMultipiler, HealDistance, Noise,
                     ScaleFactor, Fly)

        static void ShowHitInfo(const std::string& value, HitInfoTypeE hitType, Vector3 shooter, Vector3 target,
                                HitIconInfoE icon = HitIconInfoE::No);
        static void ShowInfo(const std::string& value, const Transform& target);
        static void ShowHitInfoIcoText(const std::string& value, Vector3 target);

        void OnWake() override;
    };
}
