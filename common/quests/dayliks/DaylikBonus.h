#pragma once

#include <span>

#include "common/player/bonuses/EBonus.h"

namespace Trelvane::Common
{
    // A bonus that a harder quest may promise in place of its prizes.
    struct DaylikBonus
    {
        EBonus Bonus = EBonus::None;
        int Count = 0;
        int Level = 0; // the number of complications it needs

        static std::span<const DaylikBonus> DaylikBonuses();

        static const DaylikBonus& GetBonus();                 // any
        static const DaylikBonus* GetBonus(EBonus b);         // the first of that bonus
        static const DaylikBonus& GetBonus(int rewardsCount); // one that so many complications allow
    };
}
