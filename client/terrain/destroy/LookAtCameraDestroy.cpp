/*
 * Turns its object towards the main camera in the late frame step; without a camera the rotation
 * stays.
 */
#include "client/terrain/destroy/LookAtCameraDestroy.h"

#include "base/Records.h"
#include "client/terrain/view/CameraSystem.h"

namespace Trelvane::Client
{
    RECORDS(LookAtCameraDestroy)

    void LookAtCameraDestroy::OnLateFrame()
    {
        if (CameraSystem::MainCamera)
            GetTransform().LookAt(CameraSystem::MainCamera->GetTransform().Position());
    }
}
