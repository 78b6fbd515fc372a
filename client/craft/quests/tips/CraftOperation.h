#pragma once

#include <cstdint>

#include "base/Fields.h"

namespace Trelvane::Client
{
    // What a tip of a quest does on the board: it selects the element of a cell.
    struct CraftOperation
    {
        uint8_t SelectElementX = 0;
        uint8_t SelectElementY = 0;

        FIELDS(SelectElementX, SelectElementY)
    };
}
