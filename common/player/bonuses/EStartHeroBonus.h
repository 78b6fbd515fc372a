#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // What a new hero brings along.
    ENUM(EStartHeroBonus, int, Null, MeleeWeapon, MagicWeapon, RangedWeapon, LightArmor, MiddleArmor, HeavyArmor,
         RareArmor, RareModule, RareWeapon, Capsule, CyberCrystal, PremiumCard)
}
