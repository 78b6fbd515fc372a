/*
 * Prices an item, either as the whole pack with its currency or as a share of the pack for a given
 * amount.
 */
#include "common/player/ItemDescription.h"

#include "base/NotBuilt.h"
#include "common/player/CurrencyAmmout.h"

namespace Trelvane::Common
{
    bool ItemDescription::IsKey() const
    {
        NOT_BUILT_VALUE;
    }

    bool ItemDescription::IsHealBox() const
    {
        NOT_BUILT_VALUE;
    }

    CurrencyAmmout ItemDescription::GetCost() const
    {
        return {Currency, Price};
    }

    // Price covers Count units, so a pack of 10 for 100 gives 30 for 3 units. Multiplying comes
    // before dividing so that the unit price is not rounded first. A Count of zero gives 0 instead
    // of a division by zero.
    float ItemDescription::GetCost(int ammount) const
    {
        return Count == 0 ? 0.0f : static_cast<float>(Price * ammount / Count);
    }
}
