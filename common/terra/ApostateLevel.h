#pragma once

#include <array>

#include "common/player/bonuses/EBonus.h"
#include "common/player/progress/EApostateLevel.h"

namespace Trelvane::Common
{
    // The rewards of the apostates, level by level.
    struct ApostateLevel
    {
        const char* Name; // "2-3"
        std::array<EBonus, 4> Rewards;
        EApostateLevel Level;

        static const std::array<ApostateLevel, 5> Levels;
    };
}
