#include "common/player/bonuses/PlayerBonusBuildingsData.h"

#include <algorithm>

#include "base/Records.h"
#include "common/player/shop/Market.h"
#include "common/terra/buildings/Building.h"

namespace Trelvane::Common
{
    RECORDS(PlayerBonusBuildingsData)

    void PlayerBonusBuildingsData::OnMarketUsed(const MarketItem& item)
    {
        MarketUsed.push_back(item.Index);
    }

    bool PlayerBonusBuildingsData::IsMarketUsed(int id) const
    {
        return std::ranges::find(MarketUsed, id) != MarketUsed.end();
    }

    bool PlayerBonusBuildingsData::UseRelocator(const Building& b)
    {
        const auto saved = std::ranges::find_if(SavedBuildings, [&b](const Ref<Building>& building)
                                                { return building->Id == b.Id && building->Form == b.Form; });
        if (saved == SavedBuildings.end())
            return false;
        SavedBuildings.erase(saved);
        return true;
    }
}
