#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // The side from which a unit is hit.
    ENUM(EHitSideAnimation, int, Front, Back, Left, Right)
}
