/*
 * Names the weapon combination of a profile; without a profile it gives the name of None.
 */
#include "client/core/UpdateProfile.h"

#include "common/equipment/CombatProfile.h"
#include "common/equipment/EWeaponCombination.h"

namespace Trelvane::Client
{
    std::string UpdateProfile::ToString() const
    {
        return NameOf(Profile ? Profile->WeaponCombination : Common::EWeaponCombination::None);
    }
}
