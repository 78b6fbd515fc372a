#include "client/battle/hero/CNCJCustom.h"

#include "base/Records.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/hits/RTSTarget.h"
#include "client/battle/units/Person.h"
#include "client/core/InputManager.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/ui/UIController.h"
#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/interface/TextInput.h"
#include "platform/navigation/NavAgent.h"
#include "platform/navigation/Navigation.h"

namespace Trelvane::Client
{
    RECORDS(CNCJCustom)

    // Windows, questions, scenes and rings take the touches of the land around him; what floats there, only some.
    static bool IsLandOpen()
    {
        constexpr std::array<Vector2, 3> places{{{0.5F, 0.5F}, {0.4F, 0.4F}, {0.6F, 0.6F}}}; // parts of the screen

        const auto& screen = Interface::Current();
        const auto takesTouches = [&](Vector2 place)
        {
            const auto* touched = screen.At(screen.Size() * place);
            return touched && touched->GetComponent<InputManager>();
        };
        return std::ranges::any_of(places, takesTouches);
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

    // Along what he runs against, in steps so short that none gets to its other side. A search for a path would lead
    // there by a long way round, now on this side, now on that one.
    static NavPath WayAlong(Vector3 place, Vector3 ahead, AreaMask areas)
    {
        constexpr int steps = 10;

        NavPath way{{place}, true};
        for (int i = 0; i < steps; ++i)
            way.Corners.push_back(Navigation::Slide(way.Corners.back(), way.Corners.back() + ahead / steps, areas));
        return way;
    }

    // Keys steer also while the stick is hidden, and its object off.
    void CNCJCustom::OnWake()
    {
        FrameLoop::At(EFrameStep::Frame).Add(this, &CNCJCustom::Steer);
        SetActive(false);
    }

    void CNCJCustom::Steer()
    {
        constexpr float cameraPace = 2, stepSeconds = 0.5f, aboveGround = 2;

        Vector2 push{Input::Axis("Horizontal"), Input::Axis("Vertical")};
        // What he writes beside the world is no order to walk, nor is a key that he still holds under a window.
        if (push != Vector2{} && (TextInput::Active() || RTSTarget::IsControlBlocked || !IsLandOpen()))
            push = {};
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
        auto& walker = *PlayerLinks::PlayerOriginal;
        const auto place = walker.GetTransform().Position();
        CameraSystem::I->BlockTacticalFollowPlayer = false; // he wants to see whom he steers
        if (!IsDetour(Navigation::FindPath(place, point, walker.Agent->Areas), point))
            return walker.SetMovementTarget(point, EMoveState::ToJoystik);
        auto way = WayAlong(place, point - place, walker.Agent->Areas);
        walker.SetMovementTarget(way.Corners.back(), EMoveState::ToJoystik);
        walker.Agent->SetPath(std::move(way));
    }

    void CNCJCustom::OnDestroy()
    {
        CameraSystem::IsJoisticMove = false;
    }
}
