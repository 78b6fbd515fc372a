/*
 * Moves the anomaly in a straight line each frame, and now and then gives it a new course and
 * looks whether the hero is within reach. OnStart must come first, as it fixes the terra whose
 * centre all later courses are drawn around.
 */
#include "client/battle/props/AnomalyController.h"

#include "base/Records.h"
#include "client/battle/hero/LastHarm.h"
#include "client/battle/units/Person.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/PlayerLinks.h"
#include "common/terra/ETerraTrigger.h"
#include "common/texts/TextLocalExt.h"
#include "platform/maths/Chance.h"
#include "platform/time/Clock.h"

namespace Trelvane::Client
{
    RECORDS(AnomalyController)

    void AnomalyController::OnStart()
    {
        Terra = ClientPositionExt::GetMapPos(GetTransform().Position());
        ChangeDirection(true);
    }

    void AnomalyController::OnFrame()
    {
        constexpr double stirring = 0.1, musing = 0.002; // chances in a frame

        GetTransform().Move(Direction * Clock::FrameSeconds());
        const double draw = Chance::Source().NextDouble();
        // One draw serves the whole frame: above 0.1, so nine times in ten, the anomaly only moves
        // on.
        if (draw > stirring)
            return;
        ChangeDirection(draw > musing);
        KillPlayer();
    }

    void AnomalyController::ChangeDirection(bool force)
    {
        constexpr float range = 30;

        auto& place = GetTransform();
        if (!force && ClientPositionExt::IsOnLand(Terra, place.Position()))
            return;
        const auto aim = ClientPositionExt::InsideUnitCircle(ClientPositionExt::GetCentrPos(Terra), range);
        // The aim is taken at its own height, so the course stays level.
        place.LookAt({aim.X, place.Position().Y, aim.Z});
        Direction = place.Forward() * Speed;
    }

    void AnomalyController::KillPlayer()
    {
        // At exactly Radius he is still spared.
        if (!PlayerLinks::IsPlayer || PlayerLinks::PlayerPerson->GetDistance(*this) >= Radius)
            return;
        // Death gets no killer here, so the cause is noted beforehand.
        LastHarm::By(*PlayerLinks::PlayerPerson, TextLocalExt::Name(ETerraTrigger::Anomaly));
        PlayerLinks::PlayerPerson->Death(nullptr, false);
    }
}
