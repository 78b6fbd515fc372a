/*
 * Creates weapons from a type, either this one or one drawn from a list, and works out the
 * critical factor used for damage per second. In GenerateWeapon, chanceGroup steers which type is
 * drawn, while rarety and prok go unchanged to the new weapon.
 */
#include "common/equipment/weapons/BaseWeaponType.h"

#include "common/equipment/abilities/CharacteristicsGroup.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/player/heroes/Character.h"

namespace Trelvane::Common
{
    float BaseWeaponType::GetCritPotential(const Character& character) const
    {
        // A factor of at least 1 when both parts are not negative: 0.5 and 0.4 give 1.2.
        return CriticalModifier * character.Characteristics->GetCriticalModifier() + 1;
    }

    Ref<BaseWeapon> BaseWeaponType::ToWeapon(ERarety rarety, int prok) const
    {
        return MakeRef<BaseWeapon>(*this, rarety, prok);
    }

    Ref<BaseWeapon> BaseWeaponType::GenerateWeapon(ERarety chanceGroup, ERarety rarety, int prok)
    {
        return GenerateWeapon(chanceGroup, rarety, prok, BaseWeaponTypes::WeaponsList());
    }

    Ref<BaseWeapon> BaseWeaponType::GenerateWeapon(ERarety chanceGroup, ERarety rarety, int prok,
                                                   const std::vector<const BaseWeaponType*>& weapons)
    {
        return GetRandomEquipment(chanceGroup, weapons).ToWeapon(rarety, prok);
    }
}
