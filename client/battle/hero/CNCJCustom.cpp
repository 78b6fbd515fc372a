#include "client/battle/hero/CNCJCustom.h"

#include "base/Records.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/units/Person.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/ui/UIController.h"
#include "platform/input/Input.h"
#include "platform/interface/TextInput.h"

namespace Trelvane::Client
{
    RECORDS(CNCJCustom)

    void CNCJCustom::OnFrame()
    {
        constexpr float cameraPace = 2, stepSeconds = 0.5f, aboveGround = 2;
        // What he writes beside the world is no order to walk.
        const auto push = TextInput::Active() ? Vector2{} : Vector2{Input::Axis("Horizontal"), Input::Axis("Vertical")};
        CameraSystem::IsJoisticMove = push.SqrLength() > 0;
        if (!CameraSystem::IsJoisticMove || !CameraSystem::I)
            return;
        if (UIController::I && UIController::I->PageBelowHints() == ESubScreen::OuterBuild)
            return CameraSystem::I->MoveCam(push * cameraPace);

        const Person* hero = PlayerLinks::PlayerPerson;
        if (!hero || hero->IsDead())
            return;
        const float step = hero->CombatProfile->Common.Movement.GetValue() * stepSeconds;
        auto point = CameraSystem::GetMovePoint(PlayerLinks::PlayerPosition, push * step);
        if (Vector3 ground;
            SceneComponentsExt::GetPositionOnTerra(point, ground, aboveGround, 2 * SceneComponentsExt::NotOnTerra))
            point = ground;
        PlayerLinks::PlayerOriginal->SetMovementTarget(point, EMoveState::ToJoystik);
    }

    void CNCJCustom::OnDisable()
    {
        CameraSystem::IsJoisticMove = false;
    }
}
