/*
 * Gathers in one place what a fighter's hand strikes with: the weapon, the kind of attack, and one
 * attribute for each figure of a melee blow or a shot. Each attribute is tied to its EParamType
 * when the hand is built, so an empty hand already has them all. SetWeapon fills the hand from a
 * weapon, and the two Clear methods take back all or part of that.
 */
#pragma once

#include "common/equipment/abilities/EBuff.h"
#include "common/equipment/combat/Atribute.h"
#include "common/equipment/combat/EAttackType.h"
#include "common/equipment/combat/EEnergy.h"
#include "common/equipment/combat/EnumAtribute.h"

namespace Trelvane::Common
{
    // Named here just through Ref and references, so their headers need not be included.
    struct BaseWeapon;
    struct Character;

    // One hand of a fighter and what it strikes with.
    struct Hand
    {
        // A hand built without a type is a right one; a left one has to be asked for through the
        // constructor below.
        EHand HandType = EHand::Right;
        Ref<BaseWeapon> Weapon;
        EAttackType AttackType = EAttackType::None;
        Atribute MeleeDamage{EParamType::MeleeDamage};
        Atribute MeleeCriticalDamage{EParamType::MeleeCriticalDamage};
        Atribute MeleeEnergyDamage{EParamType::MeleeEnergyDamage};
        Atribute MeleeAttackArea{EParamType::MeleeAttackArea};
        // Holds a kind of energy, not an amount; the amounts are in MeleeEnergyDamage and
        // RangeEnergyDamage.
        EnumAtribute<EEnergy> Energy{EParamType::EnergyDamage};
        EnumAtribute<EBuff> SpecialAttack{EParamType::SpecialAttack};
        Atribute RangeDamage{EParamType::RangeDamage};
        Atribute RangeCriticalDamage{EParamType::RangeCriticalDamage};
        Atribute RangeEnergyDamage{EParamType::RangeEnergyDamage};
        Atribute RangeAttackSpeed{EParamType::RangeAttackSpeed};
        Atribute RangeDamageRadius{EParamType::RangeDamageRadius};
        Atribute RangeAccuracy{EParamType::RangeAccuracy};
        Atribute RangeAttackRange{EParamType::RangeAttackRange};
        Atribute RangeReloading{EParamType::RangeReloading};
        Atribute RangeBulletVelocity{EParamType::RangeBulletVelocity};
        Atribute RangeShotsInLine{EParamType::RangeShotsInLine};
        Atribute RangeHolder{EParamType::RangeHolder};
        Atribute RangeRicoshet{EParamType::RangeRicoshet};
        Atribute RangePereskok{EParamType::RangePereskok};

        // Names the members in the order of their declaration; a new member has to be added here
        // too.
        FIELDS(HandType, Weapon, AttackType, MeleeDamage, MeleeCriticalDamage, MeleeEnergyDamage, MeleeAttackArea,
               Energy, SpecialAttack, RangeDamage, RangeCriticalDamage, RangeEnergyDamage, RangeAttackSpeed,
               RangeDamageRadius, RangeAccuracy, RangeAttackRange, RangeReloading, RangeBulletVelocity,
               RangeShotsInLine, RangeHolder, RangeRicoshet, RangePereskok)

        Hand() = default;
        // Sets the type alone: the hand has no attack type until it is given one.
        explicit Hand(EHand type) : HandType(type) {}

        // Fills the hand from a weapon; `critical` is the strength of the hero's critical stake.
        void SetWeapon(const Character& character, const Ref<BaseWeapon>& weapon, float critical);

        void Clear();      // what the hand strikes with; the energy and the speed of its bullets stay
        void ClearMelee(); // the melee blow alone
        void AddForceToDamage(float procent);
        float GetAttackSpeedMagic() const;
        float GetAttackSpeedMagicForEnergy() const;
    };
}
