#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // Where an item is worn.
    ENUM(EEquipmentPlace, int, None, Armor, LeftHand, RightHand, Inventary)
}
