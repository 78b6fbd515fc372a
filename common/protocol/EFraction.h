#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // The sides of a battle.
    ENUM(EFraction, int, Player, Enemy, Boss, Demon, Neutral, Predator)
}
