/*
 * Holds the RECORDS entry of LandingSystem.
 */
#include "client/base/LandingSystem.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(LandingSystem)

    Platform::Routine LandingSystem::ShowLandingAnimation()
    {
        NOT_BUILT;
        // Makes this function a coroutine.
        co_return;
    }
}
