/*
 * Holds the member functions that price, match to a pack and print an amount of currency, each
 * with NOT_BUILT_VALUE as its body.
 */
#include "common/player/CurrencyAmmout.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    int CurrencyAmmout::GetGoldCost() const
    {
        NOT_BUILT_VALUE;
    }

    Ref<const ItemDescription> CurrencyAmmout::GetNearestPack(const ItemDescription* other) const
    {
        NOT_BUILT_VALUE;
    }

    std::string CurrencyAmmout::ToString() const
    {
        NOT_BUILT_VALUE;
    }
}
