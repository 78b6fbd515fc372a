#pragma once

#include "common/equipment/combat/EParamType.h"

namespace Trelvane::Common::ParamTypeExt
{
    // Seconds between two blows or shots, called a speed: who is faster has fewer.
    constexpr bool IsInterval(EParamType stat)
    {
        return stat == EParamType::MeleeAttackSpeed || stat == EParamType::RangeAttackSpeed;
    }
}
