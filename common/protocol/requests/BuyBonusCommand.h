/*
 * Carries the choice of a bonus and the way of paying for it; a default one names no bonus.
 */
#pragma once

#include "base/Fields.h"
#include "common/player/bonuses/EBonus.h"

namespace Trelvane::Common
{
    struct BuyBonusCommand
    {
        EBonus Bonus = EBonus::None;
        bool ByCollection = false; // paid with a collection

        FIELDS(Bonus, ByCollection)

        BuyBonusCommand() = default;
        BuyBonusCommand(EBonus bonus, bool byCollection) : Bonus(bonus), ByCollection(byCollection) {}
    };
}
