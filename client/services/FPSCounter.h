#pragma once

#include "client/core/Statics.h"

namespace Trelvane::Common
{
    struct DeviceStatistic;
}

namespace Trelvane::Client
{
    // Measures how fast the game runs: for the automatic resolution, for developers, and for the statistics of devices.
    struct FPSCounter
    {
        static FPSCounter& I() { return i_; }

        static constexpr float UpdateInterval = 0.5F;

        float FPS = 0;      // of the last interval
        float AvgFps = 60;  // smoothed
        float GameTime = 0; // seconds since the last report
        float Frames = 0;   // the same

        bool CountFPS();   // every frame; true when an interval has ended
        void AverageFps(); // every second
        void SendStat();
        static DeviceStatistic TakeStat(); // the device, without figures

    private:
        float accum_ = 0;
        int frames_ = 0;
        float timeleft_ = 0;

        static FPSCounter i_;
        static const Statics resets_;
    };
}
