/*
 * Lowers an object from frame to frame, by the share of FlagSeconds that has passed since its
 * start.
 */
#include "client/terrain/terra/GostFlagCaptureController.h"

#include "base/Records.h"
#include "client/terrain/terra/TerraDataBehaviour.h"

namespace Trelvane::Client
{
    RECORDS(GostFlagCaptureController)

    void GostFlagCaptureController::OnStart()
    {
        StartTime = Times::TimeFromStartup;
    }

    void GostFlagCaptureController::OnFrame()
    {
        constexpr float firstHeight = 0.5F, least = 0.1F; // a battle may outlast the time

        auto scale = GetTransform().Scale();
        const float gone = (Times::TimeFromStartup - StartTime) / TerraDataBehaviour::FlagSeconds;
        // With a quarter of the time gone the height is 0.5 * 0.75 = 0.375; from nine tenths on it
        // stays at 0.05.
        scale.Y = firstHeight * std::max(1 - gone, least);
        GetTransform().SetScale(scale);
    }
}
