#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // What a restoring timer restores. The names begin the timer keys of map cells.
    ENUM(ETimer, int, Life, Drone, Harvester, ReverseAttack, CraftHealth, Slot, End, Zavod, HarvesterDop,
         RemoveBuildings)
}
