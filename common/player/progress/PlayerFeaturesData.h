#pragma once

#include <string>

#include "base/OrderedMap.h"
#include "common/player/shop/EShopItem.h"

namespace Trelvane::Common
{
    // What is fixed about a feature that can be bought.
    struct PlayerFeatureCost
    {
        EShopItem Type = EShopItem::None;
        int MaxValue = 0;     // that buying can reach
        int AddValue = 0;     // by one purchase
        int DefaultValue = 0; // for a player who has none
        int Cost = 0;         // in crystals
    };
}

// The catalogue of features.
namespace Trelvane::Common::PlayerFeaturesData
{
    const OrderedMap<EShopItem, PlayerFeatureCost>& DefaultFeatures();

    // The row of a kind; nullptr, and a warning, when it has none.
    const PlayerFeatureCost* GetFeatureParametrs(EShopItem type);
    int GetFeatureDefaultValue(EShopItem type);
}
