#include "client/core/server/UpdateProfile.h"

#include "common/equipment/combat/CombatProfile.h"
#include "common/equipment/weapons/EWeaponCombination.h"

namespace Trelvane::Client
{
    std::string UpdateProfile::ToString() const
    {
        return NameOf(Profile ? Profile->WeaponCombination : EWeaponCombination::None);
    }
}
