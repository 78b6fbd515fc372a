/*
 * Places units in the arena and measures what a blow or a blast takes from their health. Damage
 * begins a real swing, so its result is read after a Wait; InitDamage hands back the reckoned
 * blow, which is read directly; RangeDamage has taken its toll by the time it returns. Where luck
 * must not decide, MakeSure is called on the striker first. The last test orders no blow and lets
 * two mobs fight by themselves.
 */
#include "client/battle/hits/CombatLogic2.h"
#include "client/battle/Arena.h"
#include "client/ui/UIController.h"

namespace Trelvane::Client
{
    // Adds nothing to Arena; gtest names the suite after the fixture class, so these tests get a
    // name of their own.
    struct CombatLogic2Test : Arena
    {
    };

    TEST_F(CombatLogic2Test, WhatABlowTakes)
    {
        struct Case
        {
            const char* Name;
            std::function<void(Person& attacker, Person& target)> Arrange;
            float Lost;
        };
        // Lost is in hundredths of full health. Armour of 40 leaves 6 of the plain 10, which is 40
        // percent off; by the same reckoning 150 would give -5, a gift of health, and the case
        // demands 0.
        const Case cases[]{
            {"plain", [](Person&, Person&) {}, 10},
            {"armour", [](Person&, Person& target) { target.CombatProfile->Common.MeleeArmor.V = 40; }, 6},
            {"armour against shots", [](Person&, Person& target) { target.CombatProfile->Common.RangeArmor.V = 40; },
             10},
            {"too much armour heals nobody",
             [](Person&, Person& target) { target.CombatProfile->Common.MeleeArmor.V = 150; }, 0},
            {"evaded", [](Person&, Person& target) { target.CombatProfile->Common.KineticEvasion.V = 100; }, 0},
            {"shielded", [](Person&, Person& target) { target.ShieldFor(3); }, 0},
        };
        for (const auto& [name, arrange, lost] : cases)
        {
            auto& attacker = Put(EFraction::Player, {});
            auto& target = Put(EFraction::Enemy, {0, 0, 1.5f});
            Face(target, attacker);
            MakeSure(attacker);
            // Below full health there is room upwards, so a blow that healed would show: at 0.85
            // the loss reads 80 - 85 = -5.
            target.SetHealthCoef(0.8f);
            arrange(attacker, target);
            CombatLogic2::Damage(attacker, &target, EHand::Right);
            // The blow has already begun and still lands; this keeps a second one, or the target's
            // answer, out of the second that follows.
            attacker.IsCanAttack = target.IsCanAttack = false;
            Wait(1); // the swing
            EXPECT_NEAR(80 - 100 * target.GetHealthCoef(), lost, 0.01f) << name;
            // Both must go, since the next case puts its pair on the same two spots.
            attacker.GetObject().DestroyNow();
            target.GetObject().DestroyNow();
        }
    }

    TEST_F(CombatLogic2Test, TheBladeInTheLeftHandStrikesBesideAGun)
    {
        auto& droid = PutMob(EMob::AllyDroidX100, EFraction::Player, {});
        auto& target = Put(EFraction::Enemy, {0, 0, 1.2F});
        Face(droid, target);
        Face(target, droid);
        MakeSure(droid);
        const auto blow = CombatLogic2::InitDamage(droid, target, EAttackType::Melee, EHand::Right);
        // The blow was asked for with the right hand, yet it must carry at least the melee damage
        // of the left.
        EXPECT_GE(blow->Player1.Damage, droid.CombatProfile->LeftHand.MeleeDamage.V);
        EXPECT_TRUE(droid.GetWeapon(EHand::Left));
    }

    TEST_F(CombatLogic2Test, ABlowLandsWhenTheWorldIsBack)
    {
        auto& world = Object::Create("World");
        UIController::Game3d = &world;
        auto &attacker = Put(EFraction::Enemy, {}), &target = Put(EFraction::Player, {0, 0, 1.5f});
        Face(target, attacker);
        MakeSure(attacker);
        CombatLogic2::Damage(attacker, &target, EHand::Right);
        attacker.IsCanAttack = target.IsCanAttack = false;
        world.SetActive(false);
        // Three times as long as the swing gets in the first test, so full health here means that
        // the blow is held back and not merely slow.
        Wait(3);
        EXPECT_EQ(target.GetHealthCoef(), 1);
        world.SetActive(true);
        Wait(0.2f);
        // One plain blow of 10, landed once, soon after the world returns.
        EXPECT_NEAR(target.GetHealthCoef(), 0.9f, 0.001f);
    }

    TEST_F(CombatLogic2Test, TheBetterFighterLandsMoreBlows)
    {
        const auto landed = [this](float attack)
        {
            auto profile = Plain();
            profile->Attack.MeleeAttack.V = attack;
            // No MakeSure here: the dice have to decide whether he hits.
            auto& attacker = Put(EFraction::Player, {}, profile);
            auto& target = Put(EFraction::Enemy, {0, 0, 1.5f});
            Face(target, attacker);
            int count = 0;
            for (int i = 0; i < 400; ++i)
                count += CombatLogic2::InitDamage(attacker, target, EAttackType::Melee, EHand::Right)->IsShoted();
            return count;
        };
        const int weak = landed(7), equal = landed(10), strong = landed(14);
        // Equal fighters hit half the time, 200 of 400. The usual scatter of such a count is the
        // root of 400 * 0.5 * 0.5, which is 10, so 50 leaves five times that.
        EXPECT_NEAR(equal, 200, 50);
        EXPECT_LT(weak, equal - 40);
        EXPECT_GT(strong, equal + 40);
    }

    TEST_F(CombatLogic2Test, ABlastWeakensFromEnemyToEnemyAndSparesFriends)
    {
        auto& attacker = Put(EFraction::Player, {0, 0, -8}, Shooter());
        MakeSure(attacker);
        // The second enemy and the ally stand equally far from the blast, 1.5 to either side, so
        // it is their fraction and not the distance that tells them apart.
        auto &first = Put(EFraction::Enemy, {}), &second = Put(EFraction::Enemy, {1.5f, 0, 0});
        auto &far = Put(EFraction::Enemy, {7, 0, 0}), &ally = Put(EFraction::Player, {-1.5f, 0, 0});

        CombatLogic2::RangeDamage(attacker, EHand::Right, {}, EAttackType::Ranged, 3, &first, 1);

        EXPECT_NEAR(first.GetHealthCoef(), 0.9f, 0.001f);
        // He loses 7 where the first lost 10.
        EXPECT_NEAR(second.GetHealthCoef(), 0.93f, 0.001f);
        EXPECT_EQ(far.GetHealthCoef(), 1);
        EXPECT_EQ(ally.GetHealthCoef(), 1);
    }

    TEST_F(CombatLogic2Test, TwoWhoFaceEachOtherFightToTheDeath)
    {
        const Link<Person> ours = &PutMob(EMob::AllyKnecht, EFraction::Player, {0, 0, 1}),
                           theirs = &PutMob(EMob::BugWarrior, EFraction::Enemy, {0, 0, 2.6f});
        Engage(*ours);
        Engage(*theirs);
        ASSERT_TRUE(WaitUntil([&] { return ours->GetHealthCoef() < 1 || theirs->GetHealthCoef() < 1; }));
        Wait(0.2f);
        Look("duel");
        ASSERT_TRUE(WaitUntil([&] { return ours->IsDead() || theirs->IsDead(); }, 300));
        const Person& winner = ours->IsDead() ? *theirs : *ours;
        // Taken once the other is dead; a blow from the dead within the next two seconds would
        // push the health below it.
        const float left = winner.GetHealthCoef();
        Wait(2);
        Look("duel-over");
        EXPECT_GE(winner.GetHealthCoef(), left) << "the dead strike on";
        EXPECT_EQ(winner.AllowedAttackType, EAttackType::None);
    }
}
