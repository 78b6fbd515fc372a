/*
 * Free functions for the default features by EShopItem; the table is returned by reference from a
 * static empty map, and the two lookups hold NOT_BUILT_VALUE alone, without consulting that map.
 */
#include "common/player/PlayerFeaturesData.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    const OrderedMap<EShopItem, PlayerFeatureCost>& DefaultFeatures()
    {
        NOT_BUILT;
        // Static, so that the reference stays valid after the return. The map has no entries, so a
        // caller that looks up an item in it must cope with finding none.
        static const OrderedMap<EShopItem, PlayerFeatureCost> none{};
        return none;
    }

    const PlayerFeatureCost* GetFeatureParametrs(EShopItem type)
    {
        NOT_BUILT_VALUE;
    }

    int GetFeatureDefaultValue(EShopItem type)
    {
        NOT_BUILT_VALUE;
    }
}
