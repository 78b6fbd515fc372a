#include "client/ui/world/NearCameraController.h"

#include "base/Records.h"
#include "client/terrain/view/CameraSystem.h"
#include "platform/interface/Image.h"

namespace Trelvane::Client
{
    RECORDS(NearCameraController)

    void NearCameraController::OnWake()
    {
        Camera->OnClick.Add(this, &NearCameraController::OnClickCamera);
    }

    void NearCameraController::OnClickCamera()
    {
        SwichRotateCamera(!CameraSystem::I->IsRotateToPlayer());
    }

    void NearCameraController::SwichRotateCamera(bool enable)
    {
        CameraSystem::I->RotateToPlayer(enable);
    }

    // A scene ends it, too, and it goes on when this screen is made anew.
    void NearCameraController::OnFrame()
    {
        if (Camera->Image && CameraSystem::I) // a button that was never shown has none yet
            Camera->Image->Color =
                (CameraSystem::I->IsRotateToPlayer() ? Color::Yellow : Color::White).WithAlpha(Camera->Image->Alpha());
    }
}
