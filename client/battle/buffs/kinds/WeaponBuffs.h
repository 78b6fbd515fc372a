#pragma once

#include "client/battle/buffs/SpecialBuff.h"
#include "common/equipment/combat/EEnergy.h"

namespace Trelvane::Client
{
    struct CalcResult2;

    // The special attacks of weapons and shields that act at once or inside hits.

    // Blinds an enemy who is not saved: he sees nothing, and his staff reaches nobody.
    struct WeaponPhantazm : BuffMeleeArea
    {
        void AddToPerson(Person& target, Person* caster) override;
    };

    // Who is attacked from behind defends at half strength.
    struct WeaponBuffFearShoot : BuffSelf
    {
        void AddToPerson(Person& target, Person* caster) override;
    };

    struct WeaponBuffPower : BuffSelf
    {
        static constexpr float Value = 15; // the range that the hand gets

        void AddToPerson(Person& target, Person* caster) override;
    };

    // Heals, the more for each immunity that is given up.
    struct WeaponBuffHealByImmun : BuffSelf
    {
        void AddToPerson(Person& target, Person* caster) override;
    };

    // Frightens all in sight who are after the caster.
    struct WeaponBuffAOEFear : BuffSelf
    {
        void AddToPerson(Person& target, Person* caster) override;
    };

    // Stops shots that would splinter.
    struct WeaponBuffScreen : BuffSelf
    {
        static void BlockDamage(CalcResult2& calc);

        void AddToPerson(Person& target, Person* caster) override;
    };

    // Stops magic.
    struct WeaponBuffResistance : BuffSelf
    {
        void AddToPerson(Person& target, Person* caster) override;
    };

    // Stops what is dealt from close by.
    struct WeaponBuffCeramics : BuffSelf
    {
        void AddToPerson(Person& target, Person* caster) override;
    };

    // A blow that cannot miss.
    struct WeaponBuffTruestrike : BuffMeleeArea
    {
        void AddToPerson(Person& target, Person* caster) override;
    };

    // The weapon drains energy past the shields; one without an energy gets that of its bearer's colour.
    struct WeaponBuffPenetrating : BuffSelf, IBuffOnValues
    {
        void AddToPerson(Person& target, Person* caster) override;
        void OnInitProfile(Person& target) override;

    private:
        EEnergy energy_ = EEnergy::None; // the hand's own
    };

    // The energy shields grow by half the caster's durability.
    struct WeaponBuffOverCharge : BuffSelf, IBuffOnValues
    {
        void AddToPerson(Person& target, Person* caster) override;
        void OnInitProfile(Person& target) override;

    private:
        float amount_ = 0;
        BaseValueBonus bonus_;
    };

    // He prevails in a fight against several.
    struct WeaponBuffProtection : BuffSelf
    {
        void AddToPerson(Person& target, Person* caster) override;
    };

    // Hits ignore armour.
    struct WeaponBuffShieldBreaker : BuffSelf
    {
        void AddToPerson(Person& target, Person* caster) override;
    };

    // Hits cannot be evaded.
    struct WeaponBuffGunner : BuffSelf
    {
        void AddToPerson(Person& target, Person* caster) override;
    };

    // Hurts all enemies in sight.
    struct WeaponBuffWave : SpecialBuff
    {
        void AddToPerson(Person& target, Person* caster) override;
    };

    // Hurts all enemies close around.
    struct WeaponBuffChopping : SpecialBuff
    {
        void AddToPerson(Person& target, Person* caster) override;
    };
}
