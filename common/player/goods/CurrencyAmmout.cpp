/*
 * Converts an amount of one currency to gold or text, and picks a shop pack for it.
 */
#include "common/player/goods/CurrencyAmmout.h"

#include "base/Records.h"
#include "common/player/MainConstants.h"
#include "common/player/shop/ShopItems.h"
#include "common/util/CLog.h"

namespace Trelvane::Common
{
    RECORDS(CurrencyAmmout)

    int CurrencyAmmout::GetGoldCost() const
    {
        return MainConstants::GetGoldCost(Currency) * Ammount;
    }

    Ref<const ItemDescription> CurrencyAmmout::GetNearestPack(const ItemDescription* other) const
    {
        Ref<const ItemDescription> last;
        for (const auto& pack : ShopItems::GetPack(Currency))
        {
            if (!pack->Enabled)
                continue;
            // Noted before the test, so the last enabled pack is the answer when none is large
            // enough. This needs packs in ascending order: of 10, 50 and 100, an amount of 30 gets
            // 50, or 100 when 50 is excluded.
            last = pack;
            if (pack->Count >= Ammount && !(other && other->ItemId == pack->ItemId))
                break;
        }
        if (!last)
            CLog::Error("ShowNearestPack: pack == null, packs=[]");
        return last;
    }

    std::string CurrencyAmmout::ToString() const
    {
        return std::to_string(Ammount) + " " + NameOf(Currency);
    }
}
