/*
 * Checks whom a turret fires at and what nanites do to its durability. PutTurret ties the turret,
 * its view and its Building together by hand, and the tests reach all three through the view it
 * returns. The tests change the scene and then wait, since the effects come in later frames.
 */
#include "client/base/buildings/BuildingFrontController.h"
#include "client/battle/Arena.h"
#include "client/battle/units/TargetsList.h"
#include "client/terrain/triggers/TerraNanits.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/terra/TerraTrigger.h"
#include "common/terra/buildings/Building.h"

namespace Trelvane::Client
{
    struct TurretTest : Arena
    {
        BuildingFrontController& PutTurret(Ref<CombatProfile> profile = Shooter())
        {
            auto& turret = Put(EFraction::Player, {}, std::move(profile), EPersonRace::Turret);
            auto& view = turret.GetObject().AddComponent<BuildingFrontController>();
            view.Person = &turret;
            view.Building = MakeRef<Building>();
            view.Building->Id = EBuilding::DLaser;
            return view;
        }
    };

    TEST_F(TurretTest, FiresAtWhomItsArcHoldsWhenItsTargetHasGoneBehindIt)
    {
        auto profile = Shooter();
        // An arc of 160 takes in the enemy ahead at z 5 but not the same enemy at z -4, straight
        // behind the turret.
        profile->Attack.AttackAngle.V = 160;
        auto& view = PutTurret(profile);
        view.IsAttacking = true;
        auto& turret = *view.Person;
        const auto firesAt = [&](const Person& enemy)
        {
            // Exactly one target is wanted: a list that still held the old enemy beside the new
            // one would fail.
            const auto targets = turret.TargetsList->GetTargetsByAttackType(EAttackType::Ranged);
            return targets.size() == 1 && targets.front() == &enemy;
        };

        auto& first = Put(EFraction::Enemy, {0, 0, 5});
        ASSERT_TRUE(WaitUntil([&] { return firesAt(first); }));
        first.GetTransform().SetPosition({0, 0, -4});
        // The second enemy stands at 7 and the first is now at 4, so choosing by distance alone
        // would still take the first.
        auto& second = Put(EFraction::Enemy, {0, 0, 7});
        EXPECT_TRUE(WaitUntil([&] { return firesAt(second); }, 5));
    }

    TEST_F(TurretTest, HasHalfItsStrengthUnderNanitesButIsAsDamagedAsBefore)
    {
        auto& view = PutTurret();
        const auto& durability = view.GetTotalDurability();
        view.Person->SetHealthCoef(0.8F);
        auto& swarm = view.GetObject().AddComponent<TerraNanits>();
        swarm.Trigger = MakeRef<TerraTrigger>();
        swarm.Trigger->Stage = ETriggerStage::Danger;
        ASSERT_TRUE(WaitUntil([&] { return view.Building->State == EBuildingState::Off; }));
        view.Person->SetHealthCoef(0.6F);
        // The full total is 100: nanites halve it to 50, and a health share of 0.6 leaves 30. The
        // share itself is not halved, as the next line checks.
        EXPECT_FLOAT_EQ(durability.GetValue(), 30);
        EXPECT_FLOAT_EQ(durability.Coef, 0.6F);
        // A reference into the live profile, so the wait below sees the halved value as it is
        // written there: 200 becomes 100.
        auto& strength = view.Person->CombatProfile->Common.TotalDurability.V;
        strength = 200; // an upgrade
        EXPECT_TRUE(WaitUntil([&] { return strength == 100; }));
        swarm.Destroy();
        Wait(1);
        // With the swarm gone the upgrade counts in full and the damage is kept: 200 * 0.6 = 120.
        EXPECT_FLOAT_EQ(durability.GetValue(), 120);
    }
}
