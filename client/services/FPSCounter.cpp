/*
 * Turns frame times into the current speed, a smoothed one and a report to the server. CountFPS
 * closes an interval once half a second has gone by, and AverageFps folds its result into a
 * running mean. The sums behind a report are kept apart from those of the interval, so sending one
 * leaves the measured speed alone.
 */
#include "client/services/FPSCounter.h"

#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "common/player/PlayerOptions.h"
#include "common/protocol/requests/DeviceStatistic.h"
#include "platform/device/DeviceInfo.h"
#include "platform/time/Clock.h"

namespace Trelvane::Client
{
    FPSCounter FPSCounter::i_;
    const Statics FPSCounter::resets_{Statics::EScope::Run, i_};

    bool FPSCounter::CountFPS()
    {
        const float time = Clock::FrameSeconds();
        timeleft_ -= time;
        if (time > 0) // a held clock says nothing about the speed
        {
            // Scaled time is brought back to real time: at scale 0.5 a real frame of 0.02 s lasts
            // 0.01, and 0.5 / 0.01 gives 50.
            accum_ += Clock::Scale() / time;
            ++frames_;
        }
        GameTime += Clock::UnscaledFrameSeconds();
        ++Frames;
        // An interval without a counted frame stays open, which also keeps the division below from
        // meeting zero.
        if (timeleft_ > 0 || frames_ == 0)
            return false;
        FPS = accum_ / static_cast<float>(frames_);
        accum_ = 0;
        frames_ = 0;
        timeleft_ = UpdateInterval;
        return true;
    }

    void FPSCounter::AverageFps()
    {
        // Fifteen parts old to one part new: from 60, an interval at 28 gives (900 + 28) / 16 =
        // 58.
        AvgFps = (AvgFps * 15 + FPS) * 0.0625F;
    }

    // The number of frames goes with the seconds in which they were drawn.
    void FPSCounter::SendStat()
    {
        auto stat = TakeStat();
        Statistic sample;
        if (const auto* options = PlayerModel::I->Options)
            sample.Params = MakeRef<PlayerOptions>(*options);
        sample.Time = GameTime;
        sample.Added = 1;
        // A count, not a rate: 1800 with a Time of 60 means 30 a second.
        sample.Fps = Frames;
        stat.Statistics.push_back(std::move(sample));
        ServerController::Game->SendDeviceStatisticAdd(stat);
        GameTime = Frames = 0;
    }

    DeviceStatistic FPSCounter::TakeStat()
    {
        const auto device = DeviceInfo::Get();
        DeviceStatistic stat;
        stat._id = device.Id;
        stat.Name = device.Name;
        stat.Device = {.OS = device.System,
                       .OSFamily = device.SystemFamily,
                       .Device = device.Model,
                       .DeviceType = device.Type,
                       .DeviceMemory = device.Memory,
                       .Proc = device.Processor,
                       .ProcCount = device.ProcessorCount,
                       .ProcFrequency = device.ProcessorFrequency,
                       .GraphicsType = device.GraphicsType,
                       .Graphics = device.Graphics,
                       .GraphicsMemory = device.GraphicsMemory,
                       .MaxTexture = device.LargestTexture,
                       .MaxCubemap = device.LargestCubeMap};
        return stat;
    }
}
