/*
 * Gives three shop data functions their bodies from base/NotBuilt.h, Items with an empty static
 * page behind its reference.
 */
#include "common/player/ShopItemsData.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    const ShopPage& Items()
    {
        NOT_BUILT;
        static const ShopPage none{};
        return none;
    }

    bool IsCrystall(EBonus b)
    {
        NOT_BUILT_VALUE;
    }

    EMob ToCrystallMob(EBonus b)
    {
        NOT_BUILT_VALUE;
    }
}
