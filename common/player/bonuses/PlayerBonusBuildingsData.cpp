/*
 * Records used market offers by index and hands back saved buildings. GetSaved finds a match and
 * UseRelocator removes it from the list.
 */
#include "common/player/bonuses/PlayerBonusBuildingsData.h"

#include <algorithm>

#include "base/Records.h"
#include "common/player/shop/Market.h"
#include "common/terra/buildings/Building.h"
#include "common/util/CollectionsExtensions.h"

namespace Trelvane::Common
{
    RECORDS(PlayerBonusBuildingsData)

    void PlayerBonusBuildingsData::OnMarketUsed(const MarketItem& item)
    {
        // Appended without a check for duplicates; IsMarketUsed needs just one match.
        MarketUsed.push_back(item.Index);
    }

    bool PlayerBonusBuildingsData::IsMarketUsed(int id) const
    {
        return std::ranges::find(MarketUsed, id) != MarketUsed.end();
    }

    // Other properties of the building are not compared. Entries are dereferenced unchecked, so
    // SavedBuildings must hold no null.
    Ref<Building> PlayerBonusBuildingsData::GetSaved(const Building& b) const
    {
        return CollectionsExtensions::Find(SavedBuildings, [&b](const Ref<Building>& building)
                                           { return building->Id == b.Id && building->Form == b.Form; });
    }

    bool PlayerBonusBuildingsData::UseRelocator(const Building& b)
    {
        const auto saved = GetSaved(b);
        // With no match, saved is null and equals no entry, so nothing is erased and the result is
        // false.
        std::erase(SavedBuildings, saved);
        return saved != nullptr;
    }
}
