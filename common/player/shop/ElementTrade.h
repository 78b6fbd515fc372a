#pragma once

#include <optional>

#include "base/Result.h"
#include "common/equipment/modules/ElementItemResults.h"

namespace Trelvane::Common
{
    struct PlayerParams;
}

// Elements for gold, and gold for elements.
namespace Trelvane::Common::ElementTrade
{
    // As the trader sees them: he sells at SellPrice.
    ElementPriceItemResult GetPrices(const BaseElementType& type);

    std::optional<Failure> CheckBuy(const PlayerParams& buyer, const BaseElementType& type, int count);
    void Buy(const PlayerParams& buyer, const BaseElementType& type, int count);

    // What has just come out of a dismantled piece fetches the full price.
    std::optional<Failure> CheckSell(const PlayerParams& seller, const BaseElementType& type, int count);
    void Sell(const PlayerParams& seller, const BaseElementType& type, int count, bool isFromDismantling);
}
