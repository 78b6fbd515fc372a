/*
 * Declares the panel of goal, level and wave. Show redraws the goal and the hero; the private
 * ShowExperience and ShowWave are split off so that the timer can renew them alone.
 */
#pragma once

#include "client/ui/hud/MapPanel.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // The goal of the location, the hero's level, and when the next wave comes.
    struct TargetGroupController : MapPanel
    {
        // LevelUp and OpenInvButton lead to the same place; LevelUp is also handed to
        // PlayerBarController::ShowLevelupButton, which decides how it appears.
        Required<Button> TargetMedal, LevelUp, OpenInvButton;
        Required<Image> TargetProgress, ExpProgress;
        Required<Text> Target, Level, LevelText, ReversText, ReversTimer;

        FIELDS_AFTER(Component, TargetMedal, LevelUp, OpenInvButton, TargetProgress, ExpProgress, Target, Level,
                     LevelText, ReversText, ReversTimer)

        void OnWake() override;
        void OnEnable() override;

        void Show();

    private:
        void ShowExperience();
        void ShowWave();
    };
}
