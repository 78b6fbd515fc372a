/*
 * Answers lookups in the bonus catalogue, with a fallback row for kinds it lacks, and lists the
 * unlocking kinds.
 */
#include "common/player/bonuses/BonusData.h"

#include <array>

#include "common/util/CollectionsExtensions.h"

namespace Trelvane::Common
{
    const BonusType& BonusData::DefaultCost()
    {
        static constexpr BonusType row{.Currency = ECurrency::Crystal, .Summ = 10};
        return row;
    }

    std::span<const EBonus> BonusData::LocationPrises()
    {
        static constexpr auto kinds = []
        {
            // Both markers are left out: with UnlockBegin 100 and UnlockEnd 104 the list is 101 to
            // 103. The numbers between them must be contiguous, since each becomes a kind.
            constexpr int first = ToNumber(EBonus::UnlockBegin) + 1;
            std::array<EBonus, ToNumber(EBonus::UnlockEnd) - first> all{};
            for (size_t i = 0; i < all.size(); ++i)
                all[i] = static_cast<EBonus>(first + static_cast<int>(i));
            return all;
        }();
        return kinds;
    }

    const BonusType& BonusData::Type(EBonus bonus)
    {
        const auto* row = CollectionsExtensions::TryGetLog(Types(), bonus);
        return row ? *row : DefaultCost();
    }
}
