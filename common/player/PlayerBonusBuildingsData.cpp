/*
 * Market and relocator methods of PlayerBonusBuildingsData, whose bodies are the NOT_BUILT markers
 * alone and use neither the arguments nor the fields.
 */
#include "common/player/PlayerBonusBuildingsData.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    void PlayerBonusBuildingsData::OnMarketUsed(const MarketItem& item)
    {
        NOT_BUILT;
    }

    bool PlayerBonusBuildingsData::IsMarketUsed(int id) const
    {
        NOT_BUILT_VALUE;
    }

    bool PlayerBonusBuildingsData::UseRelocator(const Building& b)
    {
        NOT_BUILT_VALUE;
    }
}
