#pragma once

#include "common/equipment/combat/EAttackType.h"

namespace Trelvane::Common
{
    struct BaseWeapon;
}

namespace Trelvane::Client
{
    struct Person;

    // What weapons do inside the hits of who holds them: their special attacks, and the tricks of some kinds.
    struct CombatExt
    {
        // A hand has the features of one weapon: equipping ends those of the last one.
        static void EquipSpecialWeapons(const BaseWeapon* weapon, Person& person, bool equip, EHand hand);
    };
}
