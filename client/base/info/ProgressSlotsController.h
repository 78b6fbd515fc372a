/*
 * Declares the research panel and its slots. The panel refreshes its slots when it is shown; after
 * that each slot keeps itself up to date from OnFrame, as often as its frame skipper allows, and
 * takes its own taps.
 */
#pragma once

#include "client/base/info/BuildInfoController.h"
#include "common/terra/holding/ResearchBlock.h"
#include "common/timers/FrameSkiper.h"
#include "platform/interface/Image.h"

namespace Trelvane::Client
{
    struct BuildingFrontController;

    // One of the three researches: its level, and the way to the next.
    struct ProgressSlotController : Component
    {
        Required<Text> LevelText, MaxLevelText;
        Required<Button> StartButton;
        Required<Text> StartCostText, StartText;
        Required<Button> SpeedupButton;
        Required<Text> SpeedUpTimeText, SpeedUpCostText;
        Required<Image> SpeedUpProgress;
        // Decides which block of the player the slot reads and names in its requests; it is filled
        // in through FIELDS_AFTER, so one class serves all the researches.
        EResearchBlock Type{};

        FIELDS_AFTER(Component, LevelText, MaxLevelText, StartButton, StartCostText, StartText, SpeedupButton,
                     SpeedUpTimeText, SpeedUpCostText, SpeedUpProgress, Type)

        void Show();

        void OnWake() override;
        void OnFrame() override;

    private:
        void ShowRunning(const ResearchBlock& block);
        void ShowOffer(const ResearchBlock& block);

        FrameSkiper _fs{1};
    };

    // The researches, over the panel of the landing capsule.
    struct ProgressSlotsController : BuildInfoBaseController
    {
        FIELDS_AFTER(BuildInfoBaseController)

        void Show(BuildingFrontController& building, InfoImagesControllerUniversal& root);
    };
}
