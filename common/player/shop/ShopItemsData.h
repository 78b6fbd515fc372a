#pragma once

#include "common/player/shop/ShopItems.h"

namespace Trelvane::Common
{
    enum class EMob : int;
}

// The rows of the shop, in the order in which their pages show them.
namespace Trelvane::Common::ShopItemsData
{
    const ShopPage& Items();

    // The bonuses that are crystals, and the creature that carries each on the map.
    bool IsCrystall(EBonus b);
    EMob ToCrystallMob(EBonus b);
}
