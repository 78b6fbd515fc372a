/*
 * Derives a feature's next level, display colour and strength from its level X alone.
 */
#include "common/equipment/IEquipmentFeature.h"

#include <algorithm>

namespace Trelvane::Common
{
    void IEquipmentFeature::Upgrade()
    {
        // Capping at 10 before the step keeps level 11 at 11.
        X = std::min(X, 10) + 1;
    }

    std::string IEquipmentFeature::GetColor() const
    {
        return X < 1 ? "777" : X < 6 ? "fff" : X < 11 ? "ff0" : "f0f";
    }

    float IEquipmentFeature::GetValue() const
    {
        return IsBlocked() ? 0 : static_cast<float>(X + 9) / 10;
    }
}
