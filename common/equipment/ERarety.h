#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // How rare an item is; also the group in which a random draw finds a kind of item.
    ENUM(ERarety, uint8_t, Regular, Rare, Epic, Legend)
}
