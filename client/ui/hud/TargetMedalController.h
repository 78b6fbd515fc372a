#pragma once

#include "client/ui/hud/MapPanel.h"
#include "platform/interface/Button.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    struct AuraRotatorController;
    struct SimpleAnimator;

    // The medal of the location's goal: it fills with the progress, and shines when the goal is reached.
    struct TargetMedalController : MapPanel
    {
        Required<SimpleAnimator> TargetMedal, TargetMedalProgress;
        Required<Text> TargetCount;
        Required<AuraRotatorController> Aura;

        FIELDS_AFTER(Component, TargetMedal, TargetMedalProgress, TargetCount, Aura)
        OPERATIONS(&TargetMedalController::OnClick)

        static void Animate(SimpleAnimator& animator, const Location& location);
        static std::string GetProgressText(const PlayerTargets& targets, const Location& location);

        void OnEnable() override;

        void OnUpdateTargets();
        void OnClick();
    };
}
