/*
 * Flies the camera to this point, holds it there, then hands it on. Points linked through Next
 * form a chain: each Move awaits the following one, and the last gives the camera back with
 * MoveFixedStop, unless it keeps it as a child.
 */
#include "client/tutorial/scene/CameraMoveController.h"

#include "base/Records.h"
#include "client/terrain/view/CameraSystem.h"
#include "platform/input/Input.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(CameraMoveController)

    void CameraMoveController::OnStart()
    {
        // 0 also starts by itself; with the default of -1 only the key does.
        if (Delay >= 0)
            Component::Delay(static_cast<float>(Delay), [this] { Run(Move()); });
    }

    void CameraMoveController::OnFrame()
    {
        if (Input::WentDown(Key))
            Run(Move());
    }

    Routine CameraMoveController::Move()
    {
        constexpr float farthest = 100;

        const Link<CameraMoveController> self = this; // an earlier point may run this
        const auto flight = static_cast<float>(Time);
        CameraSystem::I->MoveFixedTo(GetTransform().Position(), flight);
        if (Ortografik)
            CameraSystem::SetCameraOrthographic();
        CameraSystem::MainCamera->Far = farthest;
        // Flight and stay together: 10 + 5 = 15 seconds by default.
        co_await Seconds{static_cast<float>(Time + DelayAfter)};
        if (!self || !CameraSystem::I)
            co_return;
        if (SetMainCameraInThis)
        {
            auto& camera = CameraSystem::MainCamera->GetTransform();
            // The parent comes first, for both tweens run towards zero in its space. This branch
            // wins over Next, so a chain ends here.
            camera.GetObject().SetParent(&GetObject());
            Tweens::MoveLocal(camera, {}, 1);
            Tweens::RotateLocal(camera, {}, 1);
        }
        else if (Next)
            co_await Next->Move();
        else
            CameraSystem::I->MoveFixedStop(flight);
    }
}
