#include "client/battle/buildings/ZFixatorController.h"

#include "base/Records.h"
#include "client/battle/buffs/PersonBuff.h"
#include "client/battle/units/Person.h"
#include "client/toolkit/PlayerLinks.h"
#include "platform/navigation/Navigation.h"
#include "platform/time/Clock.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(ZFixatorController)

    void ZFixatorController::BuildingOnClick()
    {
        if (!isLocked_ && PlayerLinks::IsBattle)
            CallHero(Position());
    }

    void ZFixatorController::Step()
    {
        if (!isLocked_)
            return;
        RotationFixator();
        timer_ -= Clock::FrameSeconds();
        if (timer_ < 0 || !PlayerLinks::IsBattle)
            Switch(false);
    }

    void ZFixatorController::RotationFixator()
    {
        const float heading = PlayerLinks::PlayerTransform->Angles().Y;
        Pins->SetAngles({0, heading, 0});
        FixatorEffect->GetTransform().SetAngles({0, heading, 0});
    }

    void ZFixatorController::EverySecond()
    {
        OnPersonNear(*PlayerLinks::PlayerPerson);
    }

    void ZFixatorController::OnPersonNear(Person& person)
    {
        constexpr float centre = 0.3f, away = 1, lockSeconds = 15, armor = 50, buffSeconds = 2, pullSeconds = 0.5f;

        if (!HasLanded() || !person.IsMainPlayer)
            return;
        const float distance = person.GetDistance(*this);
        if (distance > away)
        {
            isArmed_ = true;
            return Switch(false);
        }
        if (isArmed_ && distance < centre && PlayerLinks::IsBattle)
        {
            isArmed_ = false;
            timer_ = lockSeconds;
            Switch(true);
            Tweens::Move(person.GetTransform(), Position(), pullSeconds);
        }
        if (!isLocked_)
            return;
        person.AddBuff(PersonBuff::ArmorX(armor, buffSeconds), &person);
        person.AddBuff(PersonBuff::ChargeX(-person.CombatProfile->Common.Charge.GetValue(), buffSeconds), &person);
    }

    void ZFixatorController::Switch(bool isLocked)
    {
        if (std::exchange(isLocked_, isLocked) == isLocked)
            return;
        FixatorEffect->SetActive(isLocked);
        Unit().IsInvisibleForMelee = Unit().IsInvisibleForRange = isLocked;
        HoldHero(isLocked);
        Navigation::SetObstacles(GetObject(), isLocked);
    }

    void ZFixatorController::OnDestroy()
    {
        if (isLocked_)
            HoldHero(false);
    }
}
