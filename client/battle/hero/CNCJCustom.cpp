#include "client/battle/hero/CNCJCustom.h"

#include "base/Records.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/hits/RTSTarget.h"
#include "client/battle/units/Person.h"
#include "client/core/Dock.h"
#include "client/lobby/rewards/LootBoxesUIController.h"
#include "client/lobby/rewards/LootboxUIController.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/ui/MessageBox.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/windows/SettingsWindow.h"
#include "client/ui/world/UIPlayController.h"
#include "platform/input/Input.h"
#include "platform/interface/TextInput.h"
#include "platform/navigation/NavAgent.h"
#include "platform/navigation/Navigation.h"

namespace Trelvane::Client
{
    RECORDS(CNCJCustom)

    // What he writes beside the world is no order to walk, nor is a key that he still holds when something covers it.
    static bool IsWorldOpen()
    {
        if (TextInput::Active() || RTSTarget::IsControlBlocked || (Dock::I && Dock::I->BlockAll()))
            return false;
        const bool hasWindow = (UIPlayController::I && UIPlayController::I->Blocker->IsActive()) ||
                               SettingsWindow::IsOpen() || MessageBox::IsShown() ||
                               UIObjects::IsActive<LootboxUIController>() ||
                               UIObjects::IsActive<LootBoxesUIController>();
        return !hasWindow && (!UIController::I || UIController::IsInGame());
    }

    // What stands just ahead is no reason to turn back or to go far: the next way would lead round its other side.
    static bool IsDetour(const NavPath& way, Vector3 goal)
    {
        constexpr float longest = 4; // times the straight way

        const auto& corners = way.Corners;
        if (corners.size() < 2)
            return false;
        const auto straight = (goal - corners[0]).XZ();
        return way.Length() > longest * straight.Length() || Vector2::Dot((corners[1] - corners[0]).XZ(), straight) < 0;
    }

    void CNCJCustom::OnFrame()
    {
        constexpr float cameraPace = 2, stepSeconds = 0.5f, aboveGround = 2;
        const auto push = IsWorldOpen() ? Vector2{Input::Axis("Horizontal"), Input::Axis("Vertical")} : Vector2{};
        CameraSystem::IsJoisticMove = push.SqrLength() > 0;
        if (!CameraSystem::IsJoisticMove || !CameraSystem::I)
            return;
        if (UIController::I && UIController::I->PageBelowHints() == ESubScreen::OuterBuild)
            return CameraSystem::I->MoveCam(push * cameraPace);

        const Person* hero = PlayerLinks::PlayerPerson;
        if (!hero || hero->IsDead() || PlayerLinks::PlayerOriginal->IsInCapsule) // he comes out by its door
            return;
        const float step = hero->CombatProfile->Common.Movement.GetValue() * stepSeconds;
        auto point = CameraSystem::GetMovePoint(PlayerLinks::PlayerPosition, push * step);
        if (Vector3 ground;
            SceneComponentsExt::GetPositionOnTerra(point, ground, aboveGround, 2 * SceneComponentsExt::NotOnTerra))
            point = ground;
        CameraSystem::I->BlockTacticalFollowPlayer = false; // he wants to see whom he steers
        auto& walker = *PlayerLinks::PlayerOriginal;
        walker.SetMovementTarget(point, EMoveState::ToJoystik);

        const auto& agent = *walker.Agent;
        if (IsDetour(agent.Path(), point))
            walker.SetMovementTarget(Navigation::Slide(agent.NextPosition(), point, agent.Areas),
                                     EMoveState::ToJoystik);
    }

    void CNCJCustom::OnDisable()
    {
        CameraSystem::IsJoisticMove = false;
    }
}
