#pragma once

#include <string>

#include "base/Fields.h"
#include "base/Ref.h"
#include "common/player/goods/ECurrency.h"

namespace Trelvane::Common
{
    struct ItemDescription;

    // An amount of one currency: the form in which prices are answered and paid.
    struct CurrencyAmmout
    {
        ECurrency Currency = ECurrency::Gold;
        int Ammount = 0;

        FIELDS(Currency, Ammount)

        int GetGoldCost() const;

        // The shop pack that covers the amount, other than the given one: the largest when none does, and none
        // for a currency that the shop does not sell.
        Ref<const ItemDescription> GetNearestPack(const ItemDescription* other = nullptr) const;

        std::string ToString() const; // "5 Crystal"
    };
}
