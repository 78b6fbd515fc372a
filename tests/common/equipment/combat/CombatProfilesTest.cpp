/*
 * Pins the ready-made profiles of bosses, creatures and buildings, which CombatProfiles builds by
 * one function each. One boss is checked nearly field by field and the buildings by samples.
 * Another test makes sure that a caller may change the profile he got without touching what the
 * next caller gets.
 */
#include "common/equipment/combat/CombatProfiles.h"

#include "common/equipment/combat/CombatProfile.h"
#include "common/protocol/Serialization.h"

namespace Trelvane::Common
{
    TEST(CombatProfilesTest, TheBaron)
    {
        const auto baron = CombatProfiles::BossBaron();
        // The groups are combined as flags and compared as a whole, so an additional flag fails
        // the test just as a lost one does.
        EXPECT_EQ(baron->PersonGroup, EPersonTarget::Mutant | EPersonTarget::Transmorph | EPersonTarget::Boss);
        EXPECT_EQ(baron->Ability, (std::vector{EAbility::Прыжек, EAbility::Укус}));
        // Vectors are compared in order, so swapping two priorities is noticed as well.
        EXPECT_EQ(baron->Priority, (std::vector{EPersonTarget::Player, EPersonTarget::Wall, EPersonTarget::Mehanizm}));
        ASSERT_EQ(baron->ArmorBonuses.size(), 1u);
        EXPECT_FLOAT_EQ(baron->ArmorBonuses[0].Coef, 0.5f);
        EXPECT_TRUE(baron->AttackInMove && baron->IsEscape && !baron->ChangeSize);
        EXPECT_EQ(baron->HurtSound, "");
        // Gathers the V of several stats into one vector, so that a failure prints the whole row.
        // The vector holds floats, which is why the expected numbers carry an f.
        const auto values = [](auto&... atributes) { return std::vector{atributes.V...}; };
        // std::tie binds references, so these are short names for the profile's own parts and
        // nothing is copied.
        const auto& [common, attack, hand] = std::tie(baron->Common, baron->Attack, baron->RightHand);
        EXPECT_EQ(values(attack.MeleeAttack, attack.RangeMagicAttack, attack.AttackSpeed, attack.AttackDistance,
                         attack.MaxTargets, attack.AttackAngle),
                  (std::vector{8.0f, 6.0f, 1.6f, 2.0f, 4.0f, 140.0f}));
        EXPECT_EQ(values(hand.MeleeDamage, hand.RangeDamage, hand.RangeDamageRadius, hand.RangeAttackRange,
                         hand.RangeReloading),
                  (std::vector{35.0f, 60.0f, 2.0f, 0.0f, 5.0f}));
        EXPECT_EQ(values(common.CombatPotential, common.IceShield, common.MeleeArmor, common.TotalWeight,
                         common.RotationSpeed, common.DeathEvasion, common.Acceleration, common.Vision,
                         common.RegenShields),
                  (std::vector{110.0f, 1000.0f, 25.0f, 600.0f, 600.0f, 5.0f, 7.0f, 7.0f, 0.3f}));
        // This stat is given in percent and sits in P, while Critical on the next line uses V.
        EXPECT_EQ(common.Reversal.P, 25);
        EXPECT_EQ(common.Critical.V, 71);
    }

    TEST(CombatProfilesTest, EachCallBuildsANewOne)
    {
        const auto first = CombatProfiles::Crystallit1(), second = CombatProfiles::Crystallit5();
        // Comparing the serialized bytes covers every stored field at once.
        EXPECT_EQ(Serialization::ToBson(*first), Serialization::ToBson(*second));
        first->Common.TotalDurability.V = 1;
        // A container is changed besides a number, as a shared list would leak even where plain
        // values are copied.
        first->Priority.clear();
        EXPECT_EQ(CombatProfiles::Crystallit1()->Common.TotalDurability.V, 30);
        EXPECT_EQ(CombatProfiles::Crystallit1()->Priority.size(), 2u);
    }

    TEST(CombatProfilesTest, BuildingsStandAndSomeShoot)
    {
        const auto mine = CombatProfiles::BuildingTurretMinelayer();
        EXPECT_EQ(mine->Common.MeleeDefence.V, 4);
        EXPECT_EQ(mine->Common.RangeDefence.V, 1);
        EXPECT_EQ(CombatProfiles::TerraMarket()->Common.MagicArmor.V, 0);
        EXPECT_EQ(CombatProfiles::TerraTrap()->RightHand.MeleeDamage.V, 60);
        EXPECT_EQ(CombatProfiles::SMachineGun()->LeftHand.RangeBulletVelocity.V, 1);
        // Equality with a single flag also shows that no other group is set.
        EXPECT_EQ(CombatProfiles::ZTransmitter()->PersonGroup, EPersonTarget::Transmitter);
        EXPECT_EQ(CombatProfiles::BuildingDefault()->Common.RotationSpeed.V, 500);
        EXPECT_EQ(CombatProfiles::TerraFlag()->RightHand.RangeAttackSpeed.V, 0.1666667f);
    }
}
