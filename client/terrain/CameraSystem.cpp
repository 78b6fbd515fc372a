#include "client/terrain/CameraSystem.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(CameraSystem)

    void CameraSystem::SetFPSNorm()
    {
        NOT_BUILT;
    }

    void CameraSystem::SetFPSLoad()
    {
        NOT_BUILT;
    }

    void CameraSystem::SetFPSWait()
    {
        NOT_BUILT;
    }

    void CameraSystem::SetNearMode(bool near)
    {
        NOT_BUILT;
    }

    void CameraSystem::SetPosition(Platform::Vector3 position)
    {
        NOT_BUILT;
    }
}
