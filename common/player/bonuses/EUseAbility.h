#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // What a button of the ability bar does. None is an empty slot.
    ENUM(EUseAbility, int, Map, Outline, Speedup, Swords, Capsule, Jump, Nuclear, Bombs, ZavodStart, UskorTriggers,
         Wand, Riffle, BDestroyMany, BClearTriggers, BDamageLaser, BHealBuildings, End, B18ShockWave, PLoyalistsForce,
         B01GapResistance, B02PositiveAnomaly, B16Daylight, B19CoverOfNight, B17Avenger, BPrimanka, PLootDelay,
         NoAllies, ReverseAttack, None)
}
