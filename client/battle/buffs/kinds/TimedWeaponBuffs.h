#pragma once

#include "client/battle/buffs/SpecialBuff.h"

namespace Trelvane::Client
{
    struct StBase;

    // The special attacks that take their time, or have something fly.

    // From outside an enemy's reach: his blows never charge.
    struct WeaponBuffBackstab : SpecialBuff
    {
        void AddToPerson(Person& target, Person* caster) override;
        ESpellTarget PriorTarget() const override { return ESpellTarget::Enemy; }
        bool OnCondition(Person& caster, Person* target) override;
    };

    // After a flourish, the attack of the weapons in hand rises.
    struct WeaponBuffMasteri : BuffSelf
    {
        static constexpr float Add = 0.1f, ShieldAdd = 0.05f;

        void AddToPerson(Person& target, Person* caster) override;

    private:
        Routine Flourish();
        void Raise();
    };

    // Three volleys of homing stars at those who are after the caster.
    struct WeaponBuffStars : BuffSelf
    {
        void AddToPerson(Person& target, Person* caster) override;
    };

    // The staff strikes directly, at a steady pace and without reloading.
    struct WeaponBuffKara : SpecialBuff
    {
        void AddToPerson(Person& target, Person* caster) override;
    };

    struct WeaponBuffGrenade : BuffToEnemy
    {
        void AddToPerson(Person& target, Person* caster) override;
        ESpellTarget PriorTarget() const override { return ESpellTarget::EnemyNoVision; }
    };

    // A shot that cannot miss.
    struct WeaponBuffHedShot : SpecialBuff
    {
        void AddToPerson(Person& target, Person* caster) override;
        ESpellTarget PriorTarget() const override { return ESpellTarget::Enemy; }
    };

    // A shot after which the target can neither evade harmful buffs nor be immune to them.
    struct WeaponBuffVirus : BuffToEnemy
    {
        void AddToPerson(Person& target, Person* caster) override;

    private:
        void Infect();
    };
}
