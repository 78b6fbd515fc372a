#pragma once

#include "client/ui/PoolInstancer.h"
#include "client/ui/hud/MapPanel.h"
#include "common/timers/FrameSkiper.h"
#include "platform/interface/Rectangle.h"

namespace Trelvane::Client
{
    struct AchiverProgressController;

    struct Timer
    {
        std::string Title;
        float Time = 0; // seconds left; idle without any
        float Max = 0;  // seconds in all
    };

    // Everything that takes its time in the player's holding; the longer it takes, the longer its bar.
    struct TimersController : MapPanel
    {
        Required<Rectangle> TimersRoot;
        Required<AchiverProgressController> TimersPrefab;
        float Width = 750, Height = 8; // of the longest bar

        FIELDS_AFTER(Component, TimersRoot, TimersPrefab, Width, Height)

        PoolInstancer<Timer, AchiverProgressController> Timers;

        static std::vector<Timer> Gather(); // the longest first

        void OnEnable() override;
        void Show(const Timer& timer, AchiverProgressController& view) const;

    private:
        void Refresh();

        float coef_ = 1; // width of a second
    };
}
