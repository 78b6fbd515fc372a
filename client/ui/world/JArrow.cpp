#include "client/ui/world/JArrow.h"

#include "base/Records.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/GameEvents.h"
#include "client/ui/UIController.h"
#include "common/protocol/ESubScreen.h"

namespace Trelvane::Client
{
    RECORDS(JArrow, CameraArrows)

    void JArrow::OnFrame()
    {
        if (!isTouch || !CameraSystem::I)
            return;
        CameraSystem::I->MoveCam(CamDirection);
        OnHold();
    }

    void CameraArrows::OnWake()
    {
        GameEvents::OnChangeCameraMode.Add(this, [this](ECameraMode) { Refresh(); });
        GameEvents::OnScreenChange.Add(this, [this](ESubScreen, EScreen) { Refresh(); });
    }

    void CameraArrows::Refresh()
    {
        const auto page = UIController::I->SubScreen();
        const bool isMapSeen = page == ESubScreen::OuterNormal || page == ESubScreen::OuterNotification ||
                               page == ESubScreen::OuterRestore;
        Cross->SetActive(isMapSeen && CameraSystem::I && CameraSystem::I->ViewMode() == ECameraMode::TacticMode);
    }
}
