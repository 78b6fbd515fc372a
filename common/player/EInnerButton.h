#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // The tabs of the hero screen.
    ENUM(EInnerButton, int, Outfit, Stats, Ability, Classes, Inventory, Auction)
}
