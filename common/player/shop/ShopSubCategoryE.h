#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // The sub-categories of the shop.
    ENUM(ShopSubCategoryE, int, No, Gems, Gold, Essentials, Featured, Bonus, Allies = 11, Drones, Elements, Collections,
         Defence = 21, Economy, Capsules, Restore, Settings, Flags = 27, ImperiumInfo = 31, ScienceTree,
         HeroGenerator = 60, Report, Victory, Defeat, Map)
}
