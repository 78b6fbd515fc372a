/*
 * Holds the price and weapon of a MarketItem, and the Market's counter, constructor and adding of
 * a Lootbox.
 */
#include "common/player/Market.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    CurrencyAmmout MarketItem::GetMarketCost() const
    {
        NOT_BUILT_VALUE;
    }

    Ref<BaseWeapon> MarketItem::InitMarketItem() const
    {
        NOT_BUILT_VALUE;
    }

    int& Market::Count()
    {
        NOT_BUILT;
        // Count returns a reference that can be written through, so the number must be static;
        // what one caller writes, the next one reads.
        static int none{};
        return none;
    }

    Market::Market(int players)
    {
        NOT_BUILT;
    }

    bool Market::TryAddMarketItem(Lootbox& loot)
    {
        NOT_BUILT_VALUE;
    }
}
