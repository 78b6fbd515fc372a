#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // Whom a spell may hit.
    ENUM(ESpellTarget, int, None, Self, Ally, Enemy, EnemyNoVision)

    // When a fighter may cast a spell by itself.
    ENUM(ESpellCondition, int, None, HasEnergy, LowHealth, EnemyOutOfAttackRange, Special)
}
