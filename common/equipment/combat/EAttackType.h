#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // How a weapon strikes.
    ENUM(EAttackType, int, None, Melee, Ranged, Magic)

    // The hand that strikes.
    ENUM(EHand, int, Right, Left)
}
