#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // The kind of thing that an entity is.
    ENUM(EItemType, int, None = -1, Armor, Weapon, Perk, CraftPart, Module, Melee, Ranged, Magic, Bonus, Collection,
         Element)
}
