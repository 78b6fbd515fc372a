#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // What lies on the land and can be destroyed.
    ENUM(ETerraObject, int, None, Trigger, RockBrown, RockBlue, RockYellow, Column, Cube, Ice, Fort)
}
