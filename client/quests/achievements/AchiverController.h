#pragma once

#include "platform/interface/Button.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    enum class ESubScreen : int;
}

namespace Trelvane::Client
{
    struct AchiverDayliksController;
    struct AchiverGoalsController;
    struct AchiverMissionController;
    struct AchiverTargetsController;

    // The head of a section, which folds what lies below it. It sits on the section's container, whose first child is
    // the head itself.
    struct AchiverSectionController : Component
    {
        Required<Text> Title;
        Required<Platform::Button> Button;
        Required<Text> InfoText;
        Required<Platform::Button> InfoButton, InfoFonButton;

        FIELDS_AFTER(Component, Title, Button, InfoText, InfoButton, InfoFonButton)

        bool IsShow = false; // unfolded

        void Show(ESubScreen screen, bool open);
        void OnClick();
        void Click();

        void OnEnable() override { Click(); }
    };

    // The achievements, in the frame of the task map: four sections in one column.
    struct AchiverController : Component
    {
        static inline Link<AchiverController> I;

        Required<AchiverSectionController> MissionTitle, TargetTitle, DaylikTitle, GoalsTitle;
        Required<AchiverMissionController> Mission;
        Required<AchiverTargetsController> Targets;
        Required<AchiverDayliksController> Dayliks;
        Required<AchiverGoalsController> Goals;

        FIELDS_AFTER(Component, MissionTitle, TargetTitle, DaylikTitle, GoalsTitle, Mission, Targets, Dayliks, Goals)

        void Show();

        void OnWake() override;
    };
}
