#pragma once

#include "client/battle/buffs/IBuff.h"
#include "common/equipment/combat/EVisualEffect.h"

namespace Trelvane::Client
{
    // Where a buff's effect is shown. The persistent ones and that on the enemy last as long as the buff.
    ENUM(EeffectPos, int, Default, No, Legs, Weapon, Body, PersistentLegs, PersistentBody, Enemy, CenterNoParent,
         PersistentWeapon, WeaponParent)

    // One visual effect of a buff.
    struct BuffEffectContainer
    {
        EVisualEffect VisualEffect = EVisualEffect::None; // none: the common one
        EeffectPos EffectPos = EeffectPos::Default;
        float Timer = 0; // seconds; 0 until it is first shown

        void ShowEffect(Person& person, IBuff& buf, Person& targetPerson, EHand hand, float time);
    };
}
