#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // What a production slot is ordered to make.
    ENUM(EOrderType, int, None, Element, Ally, Dron, Collection, BlockDelivery = 10, BlockMelt)

    // Which charge of a slot an order uses.
    ENUM(ESlot, int, None, Delivery, Melt)
}
