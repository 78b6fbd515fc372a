/*
 * Moves a flyer without a navigation mesh: orders from the brain set a point in the air, and one
 * step is made towards a place near it whenever the timer fires.
 */
#include "client/battle/brains/FlyMoverController.h"

#include "base/Records.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/units/Person.h"
#include "platform/maths/Chance.h"

namespace Trelvane::Client
{
    RECORDS(FlyMoverController)

    void FlyMoverController::OnStart()
    {
        Mob->SetMovementTarget = [self = Link(this)](Vector3 to)
        {
            if (self)
                self->SetMovementTarget(to);
        };
        // Detached so that the mob does not carry it along; OnFrame must therefore destroy it once
        // the mob is gone.
        GetObject().SetParent(nullptr);
        GetTransform().SetRotation({});
        to_ = toCurrent_ = GetTransform().Position();
        second_ = FrameSkiper(1);
    }

    void FlyMoverController::SetMovementTarget(Vector3 to)
    {
        to_ = toCurrent_ = to + Vector3::Up * Height;
    }

    void FlyMoverController::OnFrame()
    {
        constexpr float flutter = 2;

        if (!second_.Frame())
            return;
        if (!Mob)
            return DestroyObject();
        auto& place = GetTransform();
        place.Move((toCurrent_ - place.Position()).Unit() * Mob->Person->CombatProfile->Common.Movement.GetValue());
        toCurrent_ = to_ + Chance::InBall(flutter);
    }
}
