/*
 * Describes the fixed figures that weapons of one kind share, and offers the ways to create such
 * weapons. A weapon refers back to its type by Name and reads these figures whenever damage, price
 * or display lines are worked out, so a change here reaches existing weapons too, except for
 * values they copied, such as BaseDamage and Weight.
 */
#pragma once

#include <string>

#include "base/Ref.h"
#include "common/equipment/BaseEquipmentType.h"
#include "common/equipment/combat/EAttackType.h"
#include "common/equipment/weapons/EWeapon.h"

namespace Trelvane::Common
{
    struct BaseWeapon;
    struct Character;

    // A kind of weapon or shield.
    struct BaseWeaponType : BaseEquipmentType
    {
        EWeapon Id = EWeapon::NoWeapon;
        std::string Name; // every weapon of this kind carries it
        float CriticalBlast = 0;
        float Accuracy = 0;    // share of shots that hit
        float AttackSpeed = 0; // seconds of one attack
        float BulletVelocity = 0;
        // Multiplies both the damage and the firing time of one round between reloads, so a larger
        // holder mainly spreads the cost of Reloading.
        int Holder = 0; // shots between two reloads
        float AttackDistance = 2.222f;
        float AttackRange = 0;
        // Selects the damage formula and the lines shown; with None the damage is 0.
        EAttackType AttackType = EAttackType::None;
        int AttackArea = 0;
        ESpecialAttack SpecialAttack = ESpecialAttack::None;
        int DamageRadius = 0;
        // Scaled by the weapon's quality in SetProk; for a shield it is the armour.
        float BaseDamage = 0;
        float OneShotDamage = 0;
        // Divides the firing time of a holder: 20 shots with 5 in line take four times
        // AttackSpeed.
        int ShotsInLine = 0;
        float CriticalShot = 0;
        float CriticalModifier = 0;
        // Ranged and magic damage is a third of the melee figure times this, so 3 equals melee
        // damage.
        float Strength = 0;
        EWeaponHands WeaponHands = EWeaponHands::None;
        EWeaponSize WeaponSize = EWeaponSize::None;
        int AbilityTimer = 0; // seconds until the special attack is ready again
        // Added once per emptied holder for ranged and magic weapons; melee does not use it.
        float Reloading = 0;
        int MaxTargets = 0;
        int Pereskok = 0; // jumps to further targets
        int Ricoshet = 0;
        EBattleAnimation BattleType = EBattleAnimation::No;

        FIELDS_AFTER(BaseEquipmentType, Id, Name, CriticalBlast, Accuracy, AttackSpeed, BulletVelocity, Holder,
                     AttackDistance, AttackRange, AttackType, AttackArea, SpecialAttack, DamageRadius, BaseDamage,
                     OneShotDamage, ShotsInLine, CriticalShot, CriticalModifier, Strength, WeaponHands, WeaponSize,
                     AbilityTimer, Reloading, MaxTargets, Pereskok, Ricoshet, BattleType)

        bool IsShield() const { return WeaponSize == EWeaponSize::Shield; }
        bool IsTwoHand() const { return WeaponHands == EWeaponHands::TwoHand; }
        const std::string& ToString() const { return Name; }
        float GetCritPotential(const Character& character) const;

        Ref<BaseWeapon> ToWeapon(ERarety rarety, int prok) const;
        static Ref<BaseWeapon> GenerateWeapon(ERarety chanceGroup, ERarety rarety, int prok);
        // The caller supplies the types to draw from; the overload above uses the whole
        // WeaponsList.
        static Ref<BaseWeapon> GenerateWeapon(ERarety chanceGroup, ERarety rarety, int prok,
                                              const std::vector<const BaseWeaponType*>& weapons);
    };
}
