#pragma once

#include "base/Fields.h"
#include "common/player/bonuses/EBonus.h"

namespace Trelvane::Common
{
    // Uses a bonus on a daily quest.
    struct DaylikBonusCommand
    {
        int Id = 0; // number of the quest
        EBonus Bonus = EBonus::None;

        FIELDS(Id, Bonus)

        DaylikBonusCommand() = default;
        DaylikBonusCommand(int daylikGuid, EBonus bonus) : Id(daylikGuid), Bonus(bonus) {}
    };
}
