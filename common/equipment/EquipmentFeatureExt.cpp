/*
 * Holds the two step tables for set bonuses and rates single features by level, with null allowed.
 */
#include "common/equipment/EquipmentFeatureExt.h"

#include "common/equipment/combat/EParamType.h"
#include "common/util/EnumsExtensions.h"

namespace Trelvane::Common
{
    const ComplectType& EquipmentFeatureExt::FisicComplect()
    {
        // Built once on the first call, so the returned reference stays valid.
        static const ComplectType type{{{4, 10}, {8, 20}, {12, 30}}};
        return type;
    }

    const ComplectType& EquipmentFeatureExt::PervichkaComplect()
    {
        static const ComplectType type{{{4, 5}, {8, 10}, {12, 15}}};
        return type;
    }

    const ComplectType& EquipmentFeatureExt::GetComplectType(EParamType type)
    {
        const bool isPrimary = EnumsExtensions::GetGroup(type) == EParamGroup::Pervichka;
        return isPrimary ? PervichkaComplect() : FisicComplect();
    }

    int EquipmentFeatureExt::GetFeatureCost(const IEquipmentFeature* feature)
    {
        // No feature costs nothing and a blocked one 3; an X of 1 costs 10.
        return !feature ? 0 : feature->IsBlocked() ? 3 : feature->X + 9;
    }

    float EquipmentFeatureExt::GetFeatureCP(const IEquipmentFeature* feature)
    {
        // An X of 1 gives 0.5, an X of 11 gives 1.
        return IsNullOrBlocked(feature) ? 0 : 0.05f * static_cast<float>(feature->X) + 0.45f;
    }
}
