#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // What an event tells about an item of the inventory or a lot of the auction.
    ENUM(EItemCommand, int, None, Add, Remove, Change)
}
