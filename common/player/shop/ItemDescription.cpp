/*
 * Answers questions about a single shop offer from its own fields: its kind by ItemId, its price
 * as a whole or for some units.
 */
#include "common/player/shop/ItemDescription.h"

#include "base/Records.h"
#include "common/player/goods/CurrencyAmmout.h"
#include "common/player/shop/EShopItem.h"
#include "common/protocol/ESubScreen.h"

namespace Trelvane::Common
{
    RECORDS(ItemDescription)

    bool ItemDescription::IsKey() const
    {
        return ItemId == EShopItem::KeysPack1 || ItemId == EShopItem::KeysPack2 || ItemId == EShopItem::KeysPack3;
    }

    bool ItemDescription::IsHealBox() const
    {
        return ItemId == EShopItem::RC1 || ItemId == EShopItem::RC2 || ItemId == EShopItem::RC3;
    }

    CurrencyAmmout ItemDescription::GetCost() const
    {
        return {Currency, Price};
    }

    float ItemDescription::GetCost(int ammount) const
    {
        // Multiplies before dividing: at 10 for 4 units, 7 units cost 70 / 4 = 17. CountBonus is
        // left out of the rate.
        return Count == 0 ? 0.0f : static_cast<float>(Price * ammount / Count);
    }
}
