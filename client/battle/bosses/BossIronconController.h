#pragma once

#include "client/battle/bosses/BossController.h"
#include "client/battle/props/IEffectFromAnimation.h"
#include "client/battle/turrets/effects/DamageHelper.h"
#include "platform/world/effects/ParticleSystem.h"

namespace Trelvane::Client
{
    // The Ironcon casts: a beam at who keeps away, a dome at who comes close, and after every two spells he rests.
    struct BossIronconController final : BossController, IEffectFromAnimation
    {
        enum EIronconEffect
        {
            LaserEffect,
            DomeEffect,
            Attack,
            Block,
            Steps
        };

        Required<Object> EnergyCharge;
        Required<DamageHelper> Laser, Wave;
        Required<ParticleSystem> Sphere; // while he casts
        int SpellCounter = 0;            // since his last rest

        FIELDS_AFTER(BossController, EnergyCharge, Laser, Wave, Sphere)

        void Special(const Person& target);
        void SpawnEffect(int number) override;

        // Called by the buffs of his two spells.
        void Beam();
        void Dome();

        void OnEnable() override;
        void OnStart() override;

    private:
        void Updater() override;
        void BossOnDie() override;
        Routine Perform(int motion, float seconds);
        Routine Activator(Link<DamageHelper> weapon);
        void OnDamaged(DamageHelper&, Person& target);

        float specBonus_ = 1; // the damage factor of the last spell
    };
}
