#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // What a hero is doing. At most one is the player's selected one.
    ENUM(EHeroState, int, Free, Selected, Operation)
}
