/*
 * Defines the BuyRequest constructor, whose body is the NOT_BUILT macro alone.
 */
#include "common/player/AuctionInfo.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    BuyRequest::BuyRequest(const CurrencyAmmout& need, const CurrencyAmmout& cost, std::function<void()> onBuy)
    {
        NOT_BUILT;
    }
}
