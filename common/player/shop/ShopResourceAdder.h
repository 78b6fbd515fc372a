#pragma once

#include "base/OrderedMap.h"
#include "common/player/goods/AnyItem.h"

namespace Trelvane::Common
{
    // A pack that pays out the same resource every day for a while.
    struct ShopResourceAdder
    {
        int Days = 0;
        AnyItem Resource; // of one day

        static const OrderedMap<EShopItem, ShopResourceAdder>& Adders();

        int GetSum() const { return Days * Resource.Count; }
        int GetSeconds() const { return Days * 86'400; }
    };
}
