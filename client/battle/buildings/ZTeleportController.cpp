/*
 * Steps through a journey by polling the building's state value: Idle lets the door follow the
 * hero's distance, Departure waits for him to stand inside, and Arrival shows the other end.
 * StartTP and EndTP both put the value back to Idle, so one setting gives one run. The door and
 * the way in are kept apart: isDoorOpen_ drives the animation, isFree_ tells whether the
 * navigation obstacles are off, and isLeaving_ keeps Step from moving the door during a journey.
 */
#include "client/battle/buildings/ZTeleportController.h"

#include "base/Records.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/units/Person.h"
#include "client/core/Dock.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/equipment/combat/EVisualEffect.h"
#include "common/terra/buildings/Building.h"
#include "platform/navigation/Navigation.h"

namespace Trelvane::Client
{
    RECORDS(ZTeleportController)

    namespace
    {
        constexpr float Idle = 0, Departure = 1, Arrival = -1;
        constexpr float DoorSeconds = 2, EffectSeconds = 5;
    }

    // Takes the colour from the low 24 bits, eight for each part: 0xFF8040 gives 255, 128 and 64.
    Color ZTeleportController::GetColor(int rgb)
    {
        constexpr float opacity = 0.7f;
        return Color::FromBytes(static_cast<uint8_t>(rgb >> 16), static_cast<uint8_t>(rgb >> 8),
                                static_cast<uint8_t>(rgb))
            .WithAlpha(opacity);
    }

    void ZTeleportController::OnLanded()
    {
        auto& state = build_->Building->Effects();
        state.Alt = Idle;
        TeleportColor->Tint = GetColor(ToIntTruncated(state.Add));
        SetFlag("Up", true);
    }

    void ZTeleportController::BuildingOnClick()
    {
        if (PlayerLinks::IsBattle)
            SetDoor(false);
        else
            CallHero(isFree_ ? Position() : Position() - Vector3::Right);
    }

    void ZTeleportController::Step()
    {
        constexpr float near = 3, inside = 0.5f;

        const float distance = PlayerLinks::GetDistance(*this);
        const float state = build_->Building->GetSynergyAlternative();
        if (state == Arrival)
            EndTP();
        else if (state == Departure && distance < inside && flagTP)
            StartTP();
        else if (state == Idle && !isLeaving_)
            SetDoor(distance < near);
    }

    void ZTeleportController::SetDoor(bool isOpen)
    {
        if (std::exchange(isDoorOpen_, isOpen) == isOpen)
            return;
        SetFlag("Door", isOpen);
        // The way in opens two seconds after the door starts, and isDoorOpen_ is read only then,
        // so a door shut by that time does not free it.
        if (isOpen)
            Dock::SetDelay(this, DoorSeconds, [this] { SetFree(isDoorOpen_); });
        else if (!isLeaving_)
            SetFree(false);
    }

    void ZTeleportController::SetFree(bool isFree)
    {
        isFree_ = isFree;
        Navigation::SetObstacles(GetObject(), !isFree);
    }

    void ZTeleportController::StartTP()
    {
        constexpr float chargeSeconds = 1, journeySeconds = 3;

        flagTP = false;
        // Set before SetDoor, which would otherwise turn the obstacles on around the hero standing
        // inside.
        isLeaving_ = true;
        build_->Building->Effects().Alt = Idle;
        LetWalk(PlayerLinks::PlayerPerson, false);
        SetDoor(false);
        Dock::SetDelay(this, chargeSeconds,
                       [this] { PrefabExt::ShowEffect(EVisualEffect::ZTeleportEffect, Position(), EffectSeconds); });
        // He is let go even if the cabin is shot down meanwhile.
        Dock::SetDelay(PlayerLinks::PlayerOriginal, journeySeconds,
                       [self = Link(this), to = PositionTP]
                       {
                           // The destination was copied at the start and self may be empty by now,
                           // so his arrival needs nothing from the cabin.
                           LetWalk(PlayerLinks::PlayerPerson, true);
                           PlayerLinks::PlayerOriginal->ResetPlayerPosition(to);
                           if (self)
                               self->isLeaving_ = false;
                       });
    }

    // It stays free to be stepped into until he has come and gone again.
    void ZTeleportController::EndTP()
    {
        build_->Building->Effects().Alt = Idle;
        // If the door is shut already, SetDoor(false) returns early and cannot block the way again
        // before he comes.
        SetFree(true);
        PrefabExt::ShowEffect(EVisualEffect::ZTeleportEffect, Position(), EffectSeconds);
    }
}
