#pragma once

#include <span>

#include "base/OrderedMap.h"
#include "common/player/bonuses/BonusType.h"

// The catalogue of bonus kinds.
namespace Trelvane::Common::BonusData
{
    const OrderedMap<EBonus, BonusType>& Types();
    std::span<const EBonus> LocationPrises(); // what a location can give: the kinds that unlock
    const BonusType& DefaultCost();           // for a kind without a row

    // The row of a kind; DefaultCost, and a warning, when it has none.
    const BonusType& Type(EBonus bonus);
}
