/*
 * Defines the two cost methods of BonusType, in gold and in collections, each with NOT_BUILT_VALUE
 * as its body.
 */
#include "common/player/BonusType.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    int BonusType::GetGoldCost(const PlayerParams& pp, const PlayerBonus* bonus) const
    {
        NOT_BUILT_VALUE;
    }

    int BonusType::GetCollectionCost(const TerraPlayer& tp, int count) const
    {
        NOT_BUILT_VALUE;
    }
}
