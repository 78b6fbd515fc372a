#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // What a weapon craft can improve.
    ENUM(EWeaponStats, int, None, MeleeAttackDist, MeleeMaxTargets, CritMod, Anomality, Weight, RangeAttackRange,
         RangeAccuracity, SpeedProjectile, RangeHolder, RangeShotsInLine, Cooldawn)
}
