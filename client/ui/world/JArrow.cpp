/*
 * Pans the camera with held arrows and decides when the arrows may be seen. Camera mode and screen
 * events update isWanted_, while the overlap with panels is tested every frame, since panels come
 * and go without such an event. The test uses the component's own rectangle, and just Cross is
 * hidden or shifted.
 */
#include "client/ui/world/JArrow.h"

#include <ranges>

#include "base/Records.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/GameEvents.h"
#include "client/ui/UIController.h"
#include "common/protocol/ESubScreen.h"
#include "platform/interface/Canvas.h"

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
        const auto page = UIController::I->PageBelowHints();
        const bool isMapSeen = page == ESubScreen::OuterNormal || page == ESubScreen::OuterRestore;
        isWanted_ = isMapSeen && CameraSystem::I && CameraSystem::I->ViewMode() == ECameraMode::TacticMode;
        OnFrame();
    }

    void CameraArrows::OnFrame()
    {
        constexpr float gap = 12; // units

        const auto own = GetComponent<Rectangle>()->Corners();
        const auto isOver = [&own](const Link<Rectangle>& panel)
        {
            if (!panel || !panel->IsActive())
                return false;
            const auto area = panel->Corners();
            // A panel without height covers nothing, even if it is active.
            const bool isEmpty = area[2].Y <= area[0].Y;
            return !isEmpty && area[0].X < own[2].X && area[0].Y < own[2].Y && own[0].X < area[2].X &&
                   own[0].Y < area[2].Y;
        };
        Cross->SetActive(isWanted_ && std::ranges::none_of(Panels, isOver));
        float aside = 0;
        // The widest need wins. With own left edge at 100, a neighbour's right edge at 300 and 2
        // pixels to the unit, Cross moves 12 + 200 / 2 = 112 units.
        for (const auto& panel : Neighbours | std::views::filter(isOver))
            aside = std::max(aside, gap + (panel->Corners()[2].X - own[0].X) / panel->Canvas()->PixelsInUnit());
        Cross->GetComponent<Rectangle>()->SetPosition({aside, 0});
    }
}
