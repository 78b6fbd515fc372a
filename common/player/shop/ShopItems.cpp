/*
 * Turns the rows of ShopItemsData into lookup tables, makes packs that stand in no table, and
 * works out prices. Items and ItemGroups are each filled at their first use and share the row
 * objects with the table. GetPack picks offers from a page or has CreatePack compute one, and
 * GetAllPacks builds on GetPack. Prices come either from MainConstants, by currency and amount, or
 * from the rate of a given pack.
 */
#include "common/player/shop/ShopItems.h"

#include <stdexcept>

#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/shop/EShopItem.h"
#include "common/player/shop/ShopItemsData.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"
#include "common/util/CollectionsExtensions.h"
#include "common/util/EnumsExtensions.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    namespace
    {
        constexpr int DronePackSizes = 3;

        ShopPage GetDronePack(ECurrency drone, int size)
        {
            // Size 2 gives 10 drones for 20 times the crystal cost of one. The doubling has its
            // counterpart in GetCost for a player on a screen, so change both together.
            return ShopItems::CreatePack(5 * size, drone, 2 * MainConstants::GetCrystalCost(drone, 1),
                                         ECurrency::Crystal, EShopItem::Drons);
        }
    }

    const OrderedMap<EShopItem, Ref<const ItemDescription>>& ShopItems::Items()
    {
        static const auto items = []
        {
            // Only enabled rows enter, so a disabled row may repeat an id, as RC1 does. A second
            // enabled row with the same id throws.
            OrderedMap<EShopItem, Ref<const ItemDescription>> map;
            for (const auto& item : ShopItemsData::Items())
                if (item->Enabled && !map.Add(item->ItemId, item))
                    throw std::logic_error("two offers of " + NameOf(item->ItemId));
            return map;
        }();
        return items;
    }

    const OrderedMap<ESubScreen, ShopPage>& ShopItems::ItemGroups()
    {
        static const auto groups = []
        {
            // Disabled rows are kept here, and each page keeps the order of the rows.
            OrderedMap<ESubScreen, ShopPage> map;
            for (const auto& item : ShopItemsData::Items())
                map[item->Shop].push_back(item);
            return map;
        }();
        return groups;
    }

    const ShopPage& ShopItems::GetShopItemGroup(ESubScreen item)
    {
        return CollectionsExtensions::TryGetValueOrDefaultLog(ItemGroups(), item);
    }

    Ref<const ItemDescription> ShopItems::GetShopItem(EShopItem item)
    {
        return CollectionsExtensions::TryGetValueOrDefaultLog(Items(), item);
    }

    ShopPage ShopItems::GetPack(ECurrency currency)
    {
        switch (currency)
        {
        case ECurrency::Gold: return GetShopItemGroup(ESubScreen::ShopGold);
        case ECurrency::Life: return CreatePack(3, currency, 1000, ECurrency::Gold, EShopItem::Lifes);
        case ECurrency::DronYellow:
        case ECurrency::DronRed:
        case ECurrency::DronBlue: return GetDronePack(currency, Util::Rand(1, DronePackSizes + 1));
        case ECurrency::Keys:
        {
            ShopPage packs;
            std::ranges::copy_if(GetShopItemGroup(ESubScreen::ShopEssentials), std::back_inserter(packs),
                                 [](const auto& item) { return item->IsKey(); });
            return packs;
        }
        default: return {};
        }
    }

    ShopPage ShopItems::GetAllPacks(ECurrency currency)
    {
        // Asked first just to learn whether the currency is a drone: the pack of random size is
        // then dropped for those of 5, 10 and 15.
        auto packs = GetPack(currency);
        if (packs.empty() || packs.front()->ItemId != EShopItem::Drons)
            return packs;
        packs.clear();
        for (int size = 1; size <= DronePackSizes; ++size)
            packs.push_back(GetDronePack(currency, size).front());
        return packs;
    }

    ShopPage ShopItems::CreatePack(int count, ECurrency good, int cost, ECurrency costCur, EShopItem id)
    {
        ItemDescription pack;
        pack.ItemId = id;
        pack.Count = count;
        // A bonus of one for every five, rounded up: 3 lives bring 1, 10 drones bring 2.
        pack.CountBonus = MathExtensions::CeilToInt(static_cast<float>(count) / 5);
        // The cost is for one piece: 3 lives at 1000 make 3000 gold.
        pack.Price = count * cost;
        pack.PriceText = std::to_string(pack.Price);
        pack.Currency = costCur;
        pack.NewCurrency = good;
        return {MakeRef<const ItemDescription>(std::move(pack))};
    }

    CurrencyAmmout ShopItems::GetCost(ECurrency currency, int amount)
    {
        switch (currency)
        {
        case ECurrency::Life: return {ECurrency::Gold, amount * MainConstants::GetGoldCost(currency)};
        case ECurrency::Crystal: return {currency, amount};
        default: return {ECurrency::Crystal, MainConstants::GetCrystalCost(currency, amount)};
        }
    }

    CurrencyAmmout ShopItems::GetCost(const CurrencyAmmout& request)
    {
        return GetCost(request.Currency, request.Ammount);
    }

    CurrencyAmmout ShopItems::GetCost(const CurrencyAmmout& request, EScreen screen, const Player& player)
    {
        // The plain price is the starting point: a single life in the lobby replaces it by one
        // that depends on the player's gold, drones double it.
        auto cost = GetCost(request);
        if (request.Currency == ECurrency::Life && screen == EScreen::LobbyUI && request.Ammount == 1)
            cost.Ammount = MainConstants::GetGoldCostLife(player.Currencies.Gold);
        else if (request.Currency == ECurrency::Drons || EnumsExtensions::IsDron(request.Currency))
            cost.Ammount *= 2;
        return cost;
    }

    int ShopItems::GetCost(int ammount, const ShopPage& packs)
    {
        if (packs.empty())
            throw std::out_of_range("packs");
        const auto& pack = *packs.front();
        // At 99 for 5000 gold, 1000 gold come to 19.8 and cost 20. A pack without a count has no
        // rate and gives 0.
        return pack.Count == 0 ? 0 : ToIntUp(static_cast<double>(ammount) * pack.Price / pack.Count);
    }
}
