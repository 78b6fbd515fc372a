#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // The category of an item; it tells which enumeration the item's SubType belongs to.
    ENUM(EVictoryPrizeType, int, None = -1, Equipment, Element, Bonus, Currency, Collection, Mob, Unlock, Building,
         ShopItem)
}
