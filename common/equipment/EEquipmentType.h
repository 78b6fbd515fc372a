#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // The categories in which equipment is listed.
    ENUM(EEquipmentType, int, Armor, Weapon, Module, Prefabs)
}
