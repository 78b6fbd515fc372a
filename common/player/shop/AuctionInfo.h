#pragma once

#include <functional>
#include <string>

#include "base/Fields.h"
#include "base/Ref.h"
#include "common/player/goods/CurrencyAmmout.h"

namespace Trelvane::Common
{
    struct BaseEquipment;

    // A lot that was bought.
    struct AuctionInfo
    {
        Ref<BaseEquipment> item;
        int Value = 0; // Lot::value
        int SellPrice = 0;

        FIELDS(item, Value, SellPrice)
    };

    // The question whether to buy a currency that lacks.
    struct BuyRequest
    {
        std::function<void()> OnBuy; // once it is bought
        CurrencyAmmout Need;
        CurrencyAmmout Cost;

        BuyRequest(const CurrencyAmmout& need, const CurrencyAmmout& cost, std::function<void()> onBuy);

        std::string ToString() const { return Need.ToString(); }
    };
}
