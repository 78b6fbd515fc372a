/*
 * Moves a spinning beam towards an enemy and, at each tick of its half-second timer, deals magic
 * damage around the place it has reached. Caster must be set from outside: without one no enemy is
 * chosen and nothing burns. Movement runs on every frame, while a new enemy is looked for only at
 * a tick, so a dead one may be followed until then.
 */
#include "client/battle/turrets/effects/DamageLaserController.h"

#include "base/Records.h"
#include "client/battle/hits/CombatLogic2.h"
#include "client/battle/hits/RTSTarget.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/toolkit/audio/AudioCollection.h"

namespace Trelvane::Client
{
    RECORDS(DamageLaserController)

    namespace
    {
        constexpr float BurnInterval = 0.5f;
        constexpr float Spin = 120; // degrees a second
        constexpr float AllAround = 360;
    }

    void DamageLaserController::OnStart()
    {
        burn_ = FrameSkiper(BurnInterval);
        ChooseEnemy();
        if (Enemy)
            GetTransform().SetPosition(Enemy->Position());
        AudioCollection::PlayOuterSoundBindTarget(GetObject(), "BossCyborgSounds/AxeExp");
        Delay(1,
              [this]
              {
                  AudioCollection::PlayOuterSoundBindTargetLoop(GetObject(), "Hurt/DemonBurn",
                                                                AudioCollection::CombatDistance(), 1);
              });
    }

    void DamageLaserController::OnFrame()
    {
        auto& place = GetTransform();
        place.TurnAbout(Vector3::Up, Spin * Clock::FrameSeconds());
        if (Enemy && Enemy->GetDistance(place) > MoveRange)
            place.SetPosition(Vector3::MoveTowards(place.Position(), Enemy->Position(), Speed * Clock::FrameSeconds()));
        // The timer is asked first, so it is called on every frame, even while there is no caster.
        if (!burn_.Frame() || !Caster)
            return;
        if (!Enemy || Enemy->IsDead())
            ChooseEnemy();
        if (Enemy)
            CombatLogic2::ConeAoeDamage(*Caster, EHand::Right, place.Position(), EAttackType::Magic, Radius, AllAround,
                                        Caster->CombatProfile->GetDamageCoef30(), true);
    }

    void DamageLaserController::ChooseEnemy()
    {
        if (!Caster)
            return;
        Enemy = RTSTarget::SelectedEnemy();
        // The selected enemy counts only within the caster's spell distance, measured from the
        // beam and not from the caster.
        if (!Enemy || Enemy->GetDistance(*this) >= Caster->GetSpellDistance())
            Enemy = PersonList::I().GetNearestEnemy(GetTransform().Position(), Caster->GetEFraction(), true);
    }
}
