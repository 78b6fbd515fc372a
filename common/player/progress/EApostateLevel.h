#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // How far the player has come against the apostates.
    ENUM(EApostateLevel, int, None, Lvl1, Lvl2, Lvl3, Lvl4, Lvl5)
}
