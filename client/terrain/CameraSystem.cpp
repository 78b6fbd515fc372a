/*
 * Switches an effect on the main camera by walking the camera's components; a camera or effect
 * that is not found ends in an error in the log, not a failure for the caller.
 */
#include "client/terrain/CameraSystem.h"

#include "base/NotBuilt.h"
#include "base/Records.h"
#include "client/toolkit/Log.h"
#include "platform/world/Camera.h"

namespace Trelvane::Client
{
    RECORDS(CameraSystem)

    void CameraSystem::EnableEffect(const Platform::ComponentClass& kind, bool show)
    {
        const auto* camera = Platform::Camera::Main();
        if (!camera)
            return Log::Error("EnableEffect " + kind.Name + ": MainCamera == null");
        // Classes are compared by address, so a component of a derived class does not match; the
        // first match ends the search.
        for (const auto& component : camera->GetObject().Components())
            if (&component->Class() == &kind)
                return component->SetEnabled(show);
        Log::Error("No " + kind.Name + " on camera");
    }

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

    void CameraSystem::SetNearMode(bool)
    {
        NOT_BUILT;
    }

    void CameraSystem::SetPosition(Platform::Vector3)
    {
        NOT_BUILT;
    }
}
