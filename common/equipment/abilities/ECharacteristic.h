#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // A hero's six characteristics.
    ENUM(ECharacteristic, int, None = -1, Power, Speed, Intellect, Endurance, Dexterity, Wisdom)
}
