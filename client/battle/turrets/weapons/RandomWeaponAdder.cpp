/*
 * On start, gives its unit a random usual weapon or none, and then tells the mob's brain whether
 * to fight from afar. The unit must sit on the same object; a brain is optional.
 */
#include "client/battle/turrets/weapons/RandomWeaponAdder.h"

#include "base/Records.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/units/Person.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "platform/maths/Chance.h"

namespace Trelvane::Client
{
    RECORDS(RandomWeaponAdder)

    void RandomWeaponAdder::AddWeapon()
    {
        // The share that gets a weapon: a draw of 0.3 arms the unit, one of 0.85 leaves it with
        // NoWeapon.
        constexpr double armedShare = 0.7;
        auto& chance = Chance::Source();
        const auto weapon = chance.NextDouble() > armedShare
                                ? BaseWeaponTypes::NoWeapon().ToWeapon(ERarety::Regular, -1)
                                : BaseWeaponType::GenerateWeapon(ERarety::Regular, ERarety::Regular,
                                                                 chance.Next(10, 22), BaseWeaponTypes::UsualWeapons());
        auto& unit = *GetComponent<Person>();
        unit.EquipWeapon(weapon, EHand::Right);
        if (auto* brain = unit.Mob())
            brain->IsRange = weapon->Type()->AttackType != EAttackType::Melee;
    }
}
