/*
 * Defines Adders with a NOT_BUILT statement and an empty static map behind the returned reference.
 */
#include "common/player/ShopResourceAdder.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    const OrderedMap<EShopItem, ShopResourceAdder>& ShopResourceAdder::Adders()
    {
        NOT_BUILT;
        static const OrderedMap<EShopItem, ShopResourceAdder> none{};
        return none;
    }
}
