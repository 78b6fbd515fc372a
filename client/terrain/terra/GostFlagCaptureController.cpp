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
        constexpr float firstHeight = 0.5F;

        auto scale = GetTransform().Scale();
        scale.Y = firstHeight * (1 - (Times::TimeFromStartup - StartTime) / TerraDataBehaviour::FlagSeconds);
        GetTransform().SetScale(scale);
    }
}
