/*
 * Writes the world rotation of an object anew each frame, which undoes what its parent's turning
 * did to it. Two components copy the camera's rotation through one helper, one holds a constant,
 * and one holds what it recorded at its start.
 */
#include "client/battle/units/looks/Facing.h"

#include "base/Records.h"
#include "client/terrain/view/CameraSystem.h"
#include "platform/world/Camera.h"

namespace Trelvane::Client
{
    RECORDS(LookAtCamera)
    RECORDS(LookAtCameraEsp)
    RECORDS(FreezeShadow)
    RECORDS(NonrotatioPistol)

    namespace
    {
        void TurnAsTheCamera(Transform& place)
        {
            // The rotation is copied, not aimed at the camera's position, so things at the edge of
            // the picture stand parallel to those in the middle. Without a camera the last
            // rotation stays.
            if (const Camera* camera = CameraSystem::MainCamera)
                place.SetRotation(camera->GetTransform().Rotation());
        }
    }

    void LookAtCamera::OnFrame()
    {
        TurnAsTheCamera(GetTransform());
    }

    void LookAtCameraEsp::OnLateFrame()
    {
        TurnAsTheCamera(GetTransform());
    }

    void FreezeShadow::OnFrame()
    {
        GetTransform().SetAngles({90, 160, 0});
    }

    void NonrotatioPistol::OnStart()
    {
        rotation_ = GetTransform().Rotation();
    }

    void NonrotatioPistol::OnFrame()
    {
        GetTransform().SetRotation(rotation_);
    }
}
