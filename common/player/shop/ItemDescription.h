#pragma once

#include <string>
#include <vector>

#include "common/player/goods/AnyItem.h"
#include "common/player/goods/CurrencyAmmout.h"

namespace Trelvane::Common
{
    enum class ESubScreen : int;

    // One offer of the shop.
    struct ItemDescription
    {
        EShopItem ItemId{};
        ESubScreen Shop{};     // the page that lists the offer
        bool Enabled = true;   // a disabled offer stays in its page and is shown inactive
        std::string PriceText; // as printed on the button
        int Price = 0;
        ECurrency Currency{};    // gold unless set
        ECurrency NewCurrency{}; // what an offer delivers that sells one currency for another
        int Count = 0;
        int CountBonus = 0;       // given on top of Count
        std::string DiscountText; // a label such as "+10%"
        std::vector<AnyItem> Bonuses;

        FIELDS(ItemId, Shop, Enabled, PriceText, Price, Currency, NewCurrency, Count, CountBonus, DiscountText, Bonuses)

        bool HasDiscount() const { return !DiscountText.empty(); }
        bool IsKey() const;
        bool IsHealBox() const;
        int CountAll() const { return Count + CountBonus; }

        CurrencyAmmout GetCost() const;

        // The price of some units at the rate of this offer, in whole numbers.
        float GetCost(int ammount) const;
    };
}
