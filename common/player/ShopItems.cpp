/*
 * Gives the shop's item, page, pack and cost functions their bodies from the macros of
 * base/NotBuilt.h; the three that return a reference also hold an empty static object to refer to.
 */
#include "common/player/ShopItems.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    const OrderedMap<EShopItem, Ref<const ItemDescription>>& Items()
    {
        NOT_BUILT;
        // Static because a reference is returned: a plain local would be gone before the caller
        // could read it.
        static const OrderedMap<EShopItem, Ref<const ItemDescription>> none{};
        return none;
    }

    const OrderedMap<ESubScreen, ShopPage>& ItemGroups()
    {
        NOT_BUILT;
        static const OrderedMap<ESubScreen, ShopPage> none{};
        return none;
    }

    const ShopPage& GetShopItemGroup(ESubScreen item)
    {
        NOT_BUILT;
        static const ShopPage none{};
        return none;
    }

    Ref<const ItemDescription> GetShopItem(EShopItem item)
    {
        NOT_BUILT_VALUE;
    }

    ShopPage GetPack(ECurrency currency)
    {
        NOT_BUILT_VALUE;
    }

    ShopPage CreatePack(int count, ECurrency good, int cost, ECurrency costCur, EShopItem id)
    {
        NOT_BUILT_VALUE;
    }

    CurrencyAmmout GetCost(ECurrency currency, int amount)
    {
        NOT_BUILT_VALUE;
    }

    CurrencyAmmout GetCost(const CurrencyAmmout& request)
    {
        NOT_BUILT_VALUE;
    }

    CurrencyAmmout GetCost(const CurrencyAmmout& request, EScreen screen, const Player& player)
    {
        NOT_BUILT_VALUE;
    }

    // The one GetCost overload that returns a bare int; the other three return a CurrencyAmmout.
    int GetCost(int ammount, const ShopPage& packs)
    {
        NOT_BUILT_VALUE;
    }
}
