#pragma once

#include "client/battle/buffs/SpecialBuff.h"
#include "common/equipment/combat/EVisualEffect.h"

namespace Trelvane::Client
{
    // Buffs that hurt over a time or an area.

    // A buff for an enemy.
    struct HostileBuff : UndoingBuff
    {
        ESpellTarget PriorTarget() const override { return ESpellTarget::Enemy; }
    };

    // Burns for as long as it lasts, by the force of its caster's shots.
    struct BuffDotDamage : HostileBuff
    {
        int TickCount;         // half a shot is spread over so many ticks
        bool DontSplitToTicks; // a whole shot in each
        float Delay = 1;

        explicit BuffDotDamage(int tickCount = 5, bool dontSplitToTicks = false)
            : TickCount(tickCount), DontSplitToTicks(dontSplitToTicks)
        {
        }

        void AddToPerson(Person& target, Person* caster) override;
    };

    // A zone around its carrier that sets fire to everybody but buildings.
    struct BuffDotDamageArea : BuffSelf
    {
        BuffDotDamageArea(float radius, float delay) : radius_(radius), delay_(delay) {}

        void AddToPerson(Person& target, Person* caster) override;

    private:
        float radius_, delay_;
    };

    // A pool where the target stood. It lasts its own time.
    struct BuffAcidArea : HostileBuff
    {
        float Damage = 0.5f;
        float Time = 10;
        float Interval = 1;
        float Radius = 5;
        EVisualEffect Effect = EVisualEffect::BossAcid;

        void AddToPerson(Person& target, Person* caster) override;
    };

    // Marks the ground under the target, and does no more.
    struct BuffLightningLine : HostileBuff
    {
        float Damage = 1;
        float Radius = 3;
        EVisualEffect Effect = EVisualEffect::BossAcid;

        void AddToPerson(Person& target, Person* caster) override;
    };

    // Throws back and hurts everybody ahead of the caster, of any side.
    struct BuffPowerWave : HostileBuff
    {
        float Damage = 1; // in blows of the caster
        float Radius = 3;
        float Distance = 5;
        float Force = 3;
        EVisualEffect Effect = EVisualEffect::ElectroSphere;

        void AddToPerson(Person& target, Person* caster) override;

    private:
        void Sweep(Person& caster, Vector3 from, Vector3 forward) const;
    };
}
