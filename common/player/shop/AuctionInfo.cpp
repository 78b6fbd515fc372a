/*
 * Builds the request to buy a lacking currency; the callback is moved into it, while both amounts
 * are copied.
 */
#include "common/player/shop/AuctionInfo.h"

#include "base/Records.h"
#include "common/equipment/BaseEquipment.h"

namespace Trelvane::Common
{
    RECORDS(AuctionInfo)

    BuyRequest::BuyRequest(const CurrencyAmmout& need, const CurrencyAmmout& cost, std::function<void()> onBuy)
        : OnBuy(std::move(onBuy)), Need(need), Cost(cost)
    {
    }
}
