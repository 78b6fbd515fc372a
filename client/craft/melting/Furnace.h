#pragma once

#include <optional>
#include <vector>

#include "base/Random.h"
#include "common/craft/EStat.h"
#include "common/equipment/ERarety.h"

namespace Trelvane::Client
{
    // One of the three furnaces. Every melt rolls its rarity anew, by chances that its last one gives, and with it the
    // gains that it offers.
    struct Furnace
    {
        static constexpr int MostLuck = 20;

        ERarety RarType = ERarety::Regular;
        std::vector<EStat> GainStats; // one that is listed twice counts twice
        int luckStat = 0;
        bool IsLocked = false; // its rarity cannot fall in the next roll

        void Roll(Random& dice, bool hasKey, bool isLegendDue);
        std::optional<EStat> EarnedLock() const; // the stat that has come often enough for a free lock
    };
}
