/*
 * Defines the art bonus lookups, whose bodies hold only the NOT_BUILT macros and an empty table.
 */
#include "common/player/ArtBonusData.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common::ArtBonusData
{
    const OrderedMap<EBonus, int>& ProgressCost()
    {
        NOT_BUILT;
        // Static, so that the returned reference outlives the call.
        static const OrderedMap<EBonus, int> none{};
        return none;
    }

    int GetArtBonusProcent(EBonus bonus)
    {
        NOT_BUILT_VALUE;
    }
}
