#pragma once

#include "common/equipment/ComplectType.h"
#include "common/equipment/IEquipmentFeature.h"

namespace Trelvane::Common
{
    // What features are worth, and the steps of the set bonuses.
    struct EquipmentFeatureExt
    {
        static const ComplectType& FisicComplect();
        static const ComplectType& PervichkaComplect();
        static const ComplectType& GetComplectType(EParamType type);

        static int GetFeatureCost(const IEquipmentFeature* feature); // share in the item's price, in percent
        static float GetFeatureCP(const IEquipmentFeature* feature); // share in the combat potential
        static bool IsNullOrBlocked(const IEquipmentFeature* feature) { return !feature || feature->IsBlocked(); }
    };
}
