/*
 * Trades elements against gold in two pairs of calls. CheckBuy and CheckSell return what stands in
 * the way, or nullopt; Buy and Sell then move gold and elements without testing anything again. So
 * the check has to come first, with the same player, type and count.
 */
#include "common/player/shop/ElementTrade.h"

#include "base/Rounding.h"
#include "common/equipment/modules/BaseElement.h"
#include "common/equipment/modules/BaseElementType.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/PlayerParams.h"
#include "common/player/goods/ECurrencySource.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/heroes/Character.h"

namespace Trelvane::Common
{
    namespace
    {
        // Rounds the price of a single element. Sell multiplies this rounded value, so if one
        // element fetches 3, ten fetch 30, in line with what GetPrices shows.
        int GetBuyBackPrice(const BaseElementType& type)
        {
            return ToIntHalfAway(static_cast<float>(type.Price) * MainConstants::SellCostCoefficient);
        }
    }

    ElementPriceItemResult ElementTrade::GetPrices(const BaseElementType& type)
    {
        return {type._id, static_cast<float>(type.Price), static_cast<float>(GetBuyBackPrice(type))};
    }

    std::optional<Failure> ElementTrade::CheckBuy(const PlayerParams& buyer, const BaseElementType& type, int count)
    {
        // The count is bounded before it is multiplied with the price below.
        if (count < 1 || count > MainConstants::MaxElementsOrder || type.Type == EElementStructure::SpecialCube)
            return Failure{"this is not for sale"};
        if (buyer.Player->GetCurrentCharacter()->Level < type.RequiredLevel)
            return Failure{"the hero is too young for this element"};
        if (buyer.Player->Currencies.Gold < type.Price * count)
            return Failure{"the player has not enough for this"};
        return std::nullopt;
    }

    void ElementTrade::Buy(const PlayerParams& buyer, const BaseElementType& type, int count)
    {
        buyer.Player->TryBuy(type.Price * count);
        buyer.Inventory->TryAddToInventory(MakeRef<BaseElement>(type.GetNewElement(count)));
    }

    std::optional<Failure> ElementTrade::CheckSell(const PlayerParams& seller, const BaseElementType& type, int count)
    {
        const auto held = seller.Inventory->TryGetElement(type._id);
        // The test for null comes first, as the last one reads held. Of 5 held, 5 may be sold, 6
        // not.
        if (!held || count < 1 || count > held->Quantity)
            return Failure{"the player does not have these elements"};
        return std::nullopt;
    }

    void ElementTrade::Sell(const PlayerParams& seller, const BaseElementType& type, int count, bool isFromDismantling)
    {
        const int price = isFromDismantling ? type.Price : GetBuyBackPrice(type);
        // Elements leave the inventory as an addition of a negative count.
        seller.Inventory->TryAddToInventory(MakeRef<BaseElement>(type.GetNewElement(-count)));
        // The product is formed in double, so it cannot overflow int before the conversion.
        seller.Player->AddGold(ToIntTruncated(static_cast<double>(price) * count),
                               isFromDismantling ? ECurrencySource::Destroy : ECurrencySource::Shop);
    }
}
