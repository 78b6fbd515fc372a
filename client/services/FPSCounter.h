#pragma once

namespace Trelvane::Client
{
    // Counts frames for the statistics of devices.
    struct FPSCounter
    {
        static FPSCounter& I();

        float GameTime = 0; // seconds since the last report

        void CountFPS();   // every frame
        void AverageFps(); // every second
        void SendStat();
    };
}
