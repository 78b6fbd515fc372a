/*
 * Holds a person in place and armours him while the lock lasts. OnPersonNear catches whoever
 * stands close enough, Step turns the pins with him and counts the time down, and EverySecond
 * decides whether he must be let go. Locking and unlocking both pass through Switch, which acts on
 * the person in held_, so held_ must be set before a lock and cleared only after a release.
 */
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
        if (!activeBuf_ && PlayerLinks::IsBattle)
            CallHero(Position());
    }

    void ZFixatorController::Step()
    {
        if (!activeBuf_)
            return;
        RotationFixator();
        timer_ -= Clock::FrameSeconds();
        if (timer_ < 0)
            Switch(false);
    }

    void ZFixatorController::RotationFixator()
    {
        if (!held_)
            return;
        const float heading = held_->GetTransform().Angles().Y;
        Pins->SetAngles({0, heading, 0});
        FixatorEffect->GetTransform().SetAngles({0, heading, 0});
    }

    void ZFixatorController::EverySecond()
    {
        constexpr float away = 1;

        // Who stands here when a fight begins is held anew.
        const bool wasFight = std::exchange(isFight_, PlayerLinks::IsBattle);
        // After a timed release held_ stays set, so he is not caught again until he is more than 1
        // away. The start of a fight counts as being away, which frees him and lets the call below
        // catch him with a full fifteen seconds.
        const bool isAway = !held_ || held_->GetDistance(*this) > away || (isFight_ && !wasFight);
        if (isAway || !held_->IsMainPlayer || !PlayerLinks::IsBattle)
            Switch(false);
        // After Switch, which needs held_ to give him back his agent.
        if (isAway)
            held_ = nullptr;
        if (PlayerLinks::IsBattle)
            OnPersonNear(*PlayerLinks::PlayerPerson);
    }

    void ZFixatorController::OnPersonNear(Person& person)
    {
        constexpr float centre = 0.3f, lockSeconds = 15, armor = 50, buffSeconds = 2, pullSeconds = 0.5f;

        if (!HasLanded() || &person == &Unit())
            return;
        // Catching takes less than 0.3, letting go more than 1, so small moves near the centre
        // change nothing.
        if (!activeBuf_ && held_ != &person && person.GetDistance(*this) < centre)
        {
            held_ = &person;
            timer_ = lockSeconds;
            Switch(true);
            Tweens::Move(person.GetTransform(), Position(), pullSeconds);
        }
        if (!activeBuf_ || held_ != &person)
            return;
        // The armour lasts two seconds and the hero gets it anew each second, so it has no gaps
        // while he is locked and runs out soon after.
        person.AddBuff(PersonBuff::ArmorX(armor, buffSeconds), &person);
        person.AddBuff(PersonBuff::ChargeX(-person.CombatProfile->Common.Charge.GetValue(), buffSeconds), &person);
    }

    void ZFixatorController::Switch(bool isLocked)
    {
        // EverySecond asks for a release each second in peace; without this check it would switch
        // an open clamp over and over.
        if (std::exchange(activeBuf_, isLocked) == isLocked)
            return;
        FixatorEffect->SetActive(isLocked);
        Unit().IsInvisibleForMelee = Unit().IsInvisibleForRange = isLocked;
        LetWalk(held_, !isLocked);
        Navigation::SetObstacles(GetObject(), isLocked);
    }

    void ZFixatorController::OnDestroy()
    {
        // Otherwise the person would be left with his agent switched off.
        if (activeBuf_)
            LetWalk(held_, true);
    }
}
