#pragma once

#include "base/Enum.h"

namespace Trelvane::Client
{
    // How far the boss of a spawn point has come.
    ENUM(EBossState, int, None, NotSpawned, Spawned, Killed)
}
