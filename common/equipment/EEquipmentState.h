#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // Whether an item may be sold, merged or destroyed.
    ENUM(EEquipmentState, int, Normal, Locked, VeryLocked)

    // An item's quality in words.
    ENUM(EQuality, int, Perfect, Excelent, Good, Normal, General)
}
