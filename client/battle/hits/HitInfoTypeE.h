#pragma once

#include "base/Enum.h"

namespace Trelvane::Client
{
    // What a number or text that pops up over a unit tells.
    ENUM(HitInfoTypeE, int, Heal, PlayerDamageEnemy, EnemyDamagePlayer, OtherDamageEnemey, Expirience, Info,
         DamageVitality, CP, Block, DamageMorale, DamageFury, Immunity, Up)

    // The icon beside it; HalfSize is none and a smaller text.
    ENUM(HitIconInfoE, int, No, Might, Wisdom, Agility, Dexterity, Intellect, Endurance, CP, HalfSize)
}
