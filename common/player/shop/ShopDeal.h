#pragma once

#include <vector>

#include "base/Result.h"
#include "common/player/goods/AnyItem.h"
#include "common/player/goods/CurrencyAmmout.h"
#include "common/player/shop/EShopItem.h"

namespace Trelvane::Common
{
    enum class EScreen : int;
    struct PlayerParams;

    // One purchase in the shop: what a player pays, and what he gets for it.
    struct ShopDeal
    {
        EShopItem Item = EShopItem::None;
        CurrencyAmmout Cost;
        std::vector<AnyItem> Goods; // none for more room, and for a daily pack whose portions are fetched later

        // The deal that the player can make now, or why there is none.
        static Result<ShopDeal> For(const PlayerParams& buyer, EShopItem item);

        // An amount of a currency that he lacks on a screen. Exactly what a pack holds costs the price of the pack.
        static Result<ShopDeal> For(const PlayerParams& buyer, const CurrencyAmmout& wanted, EScreen screen);

        // Takes the price and notes what is sold out or has grown. Handing over the goods is the caller's.
        void Pay(const PlayerParams& buyer) const;
    };
}
