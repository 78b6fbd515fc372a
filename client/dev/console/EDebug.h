#pragma once

#include "base/Enum.h"

namespace Trelvane::Client
{
    // The pages of the console about the state of the game.
    ENUM(EDebug, int, No, Ping, Persons, Buildings, MyBuildings, Capsules, UIObjects, Timers, Dao, League, Reverse,
         Targets)
}
