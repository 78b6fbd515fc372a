#pragma once

#include <vector>

#include "client/battle/turrets/EShot.h"
#include "common/equipment/abilities/EBuff.h"
#include "common/equipment/combat/EAttackType.h"
#include "common/equipment/weapons/EWeapon.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct Person;

    // A weapon in a unit's model: how it attacks, where its shots leave, what shows when it strikes.
    struct WeaponParameters : Component
    {
        EAttackType AttackType = EAttackType::Melee;
        EBattleAnimation BattleType = EBattleAnimation::No;
        EWeaponHands WeaponHands = EWeaponHands::OneHand;
        EShot ShotType = EShot::None;
        EShotClass ShotClass = EShotClass::None;
        EBuff Ability = EBuff::None;
        bool FriendlyFire = true;
        Link<Object> WeaponObject; // what is turned to the target
        Link<Object> LeftHand, RightHand;
        std::vector<Link<Object>> FireOuts;     // muzzles; the first is also the end of a blade
        std::vector<Link<Object>> OnOffEffects; // shown while it is in use
        EHand Hand = EHand::Right;              // set by the unit
        Quaternion StartRotation;

        FIELDS_AFTER(Component, AttackType, BattleType, WeaponHands, ShotType, ShotClass, Ability, FriendlyFire,
                     WeaponObject, LeftHand, RightHand, FireOuts, OnOffEffects, meleeStricke_)

        int FireOutCount() const { return static_cast<int>(FireOuts.size()); }
        Object& EndOfRazor() const; // the weapon itself when it has no muzzle
        void ShowStrike(const Person& target);
        void ResetRotation();

        void OnWake() override;

    private:
        Link<Object> meleeStricke_; // with a particle system
    };

    struct MeleeWeaponParameters : WeaponParameters
    {
        FIELDS_AFTER(WeaponParameters)
    };

    struct MagicWeaponParameters : WeaponParameters
    {
        FIELDS_AFTER(WeaponParameters)
    };

    struct RangedWeaponParameters : WeaponParameters
    {
        Link<Transform> VerticalRotator; // aims up and down

        FIELDS_AFTER(WeaponParameters, VerticalRotator)
    };
}
