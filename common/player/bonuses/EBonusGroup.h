#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // The shelves on which bonuses lie.
    ENUM(EBonusGroup, int, None, Uskor, Usil, Fan = 4, Build = 8, Super = 16, Building = 24, Craft = 32, Operation = 64,
         Pack = 128, Unlock = 256, Rating = 512, Star = 1024, Fial = 2048)
}
