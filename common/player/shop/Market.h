#pragma once

#include <vector>

#include "base/Ref.h"
#include "common/player/IEntity.h"
#include "common/player/goods/CurrencyAmmout.h"

namespace Trelvane::Common
{
    struct BaseWeapon;
    struct Lootbox;

    struct MarketItem
    {
        Ref<BaseWeapon> Item; // buyers get copies
        int StartCount = 0;
        int Count = 0;  // stock left
        int Index = 0;  // in the market: the key of a purchase
        int ToLoot = 0; // budget for loot boxes, set by the server

        FIELDS(Item, StartCount, Count, Index, ToLoot)

        CurrencyAmmout GetMarketCost() const;
        Ref<BaseWeapon> InitMarketItem() const; // the weapon that a buyer gets
    };

    // The weapons of one week.
    struct Market : IEntity
    {
        static constexpr int MarketItems = 4;

        // How many market weapons were made: their kinds take turns.
        static int& Count();

        std::vector<MarketItem> Items;
        int Date = 0;   // global second at which the market ends
        int ToLoot = 0; // budget for loot boxes, set by the server

        FIELDS_AFTER(IEntity, Items, Date, ToLoot)

        Market() = default;
        explicit Market(int players); // a new week for so many players

        // Puts a copy of one of the weapons in place of a weapon of the same rarity in a loot box.
        bool TryAddMarketItem(Lootbox& loot);
    };
}
