/*
 * Turns the object each frame in proportion to the frame's length, so the speed does not depend on
 * the frame rate.
 */
#include "client/ui/widgets/RotationController.h"

#include "base/Records.h"
#include "platform/objects/Transform.h"
#include "platform/time/Clock.h"

namespace Trelvane::Client
{
    RECORDS(RotationController)

    void RotationController::OnFrame()
    {
        GetTransform().Turn(Rotation * Clock::FrameSeconds());
    }
}
