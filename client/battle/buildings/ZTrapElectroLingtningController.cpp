/*
 * Runs a ball frame by frame: while it has no living enemy it searches, and once it has one it
 * turns, flies at him and strikes within MoveRange. Finding an enemy starts a ten-second limit,
 * after which the ball disappears without a blow. A strike ends it as well, so it hits at most
 * once.
 */
#include "client/battle/buildings/ZTrapElectroLingtningController.h"

#include "base/Records.h"
#include "client/battle/hits/CombatLogic2.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/toolkit/looks/Blast.h"
#include "common/equipment/combat/EVisualEffect.h"
#include "common/player/Times.h"
#include "platform/time/Clock.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(ZTrapElectroLingtningController)

    void ZTrapElectroLingtningController::OnStart()
    {
        constexpr std::array<Vector3, 5> places{
            {{}, {-0.5f, 0, -0.5f}, {0.5f, 0, -0.5f}, {-0.5f, 0, 0.5f}, {0.5f, 0, 0.5f}}};
        constexpr float seconds = 2;

        // Slot must be 0 to 4, or at throws. Slot 0 stays over the middle, and the others drift to
        // the four corners.
        Tweens::Move(GetTransform(), GetTransform().Position() + places.at(static_cast<size_t>(Slot)), seconds);
    }

    void ZTrapElectroLingtningController::OnFrame()
    {
        constexpr float degreesASecond = 120;

        if (giveUp_ > 0 && Times::TimeFromStartup > giveUp_)
            return DestroyObject();
        if (!Enemy || Enemy->IsDead())
            return ChooseEnemy();
        auto& place = GetTransform();
        place.TurnAbout(Vector3::Up, degreesASecond * Clock::FrameSeconds());
        const auto aim = Enemy->GetCenter();
        if (Vector3::Distance(place.Position(), aim) <= MoveRange)
            return Strike();
        place.SetPosition(Vector3::MoveTowards(place.Position(), aim, Speed * Clock::FrameSeconds()));
    }

    void ZTrapElectroLingtningController::ChooseEnemy()
    {
        constexpr float lookInterval = 0.25f, range = 15, huntSeconds = 10;

        if (!Caster || Times::TimeFromStartup < nextLook_)
            return;
        nextLook_ = Times::TimeFromStartup + lookInterval;
        const auto enemies = PersonList::I().GetEnemies(*Caster, range);
        if (enemies.empty())
            return;
        Enemy = *std::ranges::min_element(enemies, {}, [this](const auto& enemy) { return enemy->GetDistance(*this); });
        // Each new choice starts the limit again. At speed 2 the ball covers 20 units before it
        // runs out.
        giveUp_ = Times::TimeFromStartup + huntSeconds;
        // The drift from OnStart could otherwise go on pulling the ball while it hunts.
        Tweens::Kill(GetTransform());
    }

    void ZTrapElectroLingtningController::Strike()
    {
        // Once its trap is gone, the ball vanishes with neither damage nor explosion.
        if (Caster)
        {
            const float own = Caster->CombatProfile->RightHand.RangeDamage.GetValue();
            CombatLogic2::DirectDamage(*Enemy, Caster, own > 0 ? own : Damage);
            Blast::Show(EVisualEffect::ZTrapLightningExplosion, GetTransform().Position(), 1);
        }
        DestroyObject();
    }
}
