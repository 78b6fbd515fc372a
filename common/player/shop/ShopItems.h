#pragma once

#include <span>
#include <string>
#include <vector>

#include "base/OrderedMap.h"
#include "common/player/goods/CurrencyAmmout.h"
#include "common/player/shop/ItemDescription.h"

namespace Trelvane::Common
{
    enum class EScreen : int;
    struct Player;

    // Offers are shared: the catalogue's own are not to be changed.
    using ShopPage = std::vector<Ref<const ItemDescription>>;
}

// The shop's offers for in-game currency, and what currencies cost.
namespace Trelvane::Common::ShopItems
{
    // The offers that can be bought, and all offers by page.
    const OrderedMap<EShopItem, Ref<const ItemDescription>>& Items();
    const OrderedMap<ESubScreen, ShopPage>& ItemGroups();

    // The offers of a page, the one of an item; none, and a warning, when there is none.
    const ShopPage& GetShopItemGroup(ESubScreen item);
    Ref<const ItemDescription> GetShopItem(EShopItem item);

    // The offers by which the player gets a currency; empty when it is not sold.
    ShopPage GetPack(ECurrency currency);
    ShopPage GetAllPacks(ECurrency currency); // of drones GetPack offers one size, by chance
    ShopPage CreatePack(int count, ECurrency good, int cost, ECurrency costCur, EShopItem id);

    // What an amount of a currency costs.
    CurrencyAmmout GetCost(ECurrency currency, int amount);
    CurrencyAmmout GetCost(const CurrencyAmmout& request);

    // The same for a player who buys what he lacks on a screen.
    CurrencyAmmout GetCost(const CurrencyAmmout& request, EScreen screen, const Player& player);

    // The price of an amount at the rate of the first pack; throws without one.
    int GetCost(int ammount, const ShopPage& packs);
}
