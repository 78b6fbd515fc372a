#pragma once

#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"

namespace Trelvane::Common
{
    struct Building;
    struct MarketItem;

    // The market offers that the player has used, and the buildings that he took off the map to place again.
    struct PlayerBonusBuildingsData
    {
        std::vector<int> MarketUsed; // MarketItem::Index
        std::vector<Ref<Building>> SavedBuildings;

        FIELDS(MarketUsed, SavedBuildings)

        void OnMarketUsed(const MarketItem& item);
        bool IsMarketUsed(int id) const;

        // One building of the same kind and form out of the saved ones: looks at it, or takes it.
        Ref<Building> GetSaved(const Building& b) const;
        bool UseRelocator(const Building& b);
    };
}
