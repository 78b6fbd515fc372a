/*
 * Checks that a melee attack makes the sword in the right hand draw its trail when the left hand
 * is armed too, and not when the sword is alone.
 */
#include "client/battle/hits/animation/CombatHumanoidAnimation.h"

#include "client/battle/Arena.h"
#include "client/battle/hits/WeaponParameters.h"
#include "platform/world/effects/Trail.h"

namespace Trelvane::Client
{
    using CombatHumanoidAnimationTest = Arena;

    TEST_F(CombatHumanoidAnimationTest, OnlyABladeBesideAnotherWeaponDrawsATrail)
    {
        for (const auto other : {std::optional<EWeapon>(), std::optional(EWeapon::SonicSword)})
        {
            auto& hero = PutHero({}, EWeapon::SonicSword, other);
            auto& person = *hero.GetComponent<Person>();
            person.CombatHumanoidAnim->AnAttackMelee(EHand::Right, false, false);
            // Read with no frame in between, so AnAttackMelee itself must have set it.
            EXPECT_EQ(person.GetWeapon(EHand::Right)->GetComponentBelow<Trail>()->Emits, other.has_value());
            hero.GetObject().DestroyNow();
        }
    }
}
