/*
 * Plays whole fights of the bosses, and a short one of each enemy kind, against one target that
 * can neither die nor strike. Summon puts a boss down with his brain on, unlike PutMob of Arena,
 * and from there he acts by himself. The tests wait for a sign in his state, such as a disabled
 * agent, a changed number or an object in the scene, and then check the outcome. Kill ends a boss
 * with real blows, so that his own handling of death takes part.
 */
#include "client/battle/Arena.h"
#include <set>

#include "client/battle/bosses/BossCyborgController.h"
#include "client/battle/bosses/BossCyborgToporController.h"
#include "client/battle/bosses/BossIronconController.h"
#include "client/battle/bosses/BossPiratController.h"
#include "client/battle/bosses/BugBossController.h"
#include "client/battle/bosses/FallenTopors.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/hits/CalcResult2.h"
#include "client/battle/hits/CombatLogic2.h"
#include "client/battle/spawning/SpawPointController.h"
#include "client/battle/turrets/effects/DamageHelper.h"
#include "client/battle/units/Person.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/TerrainDataDescription.h"
#include "common/util/EnumsExtensions.h"
#include "platform/navigation/NavAgent.h"
#include "platform/physics/Collider.h"
#include "platform/scenes/Scenes.h"

namespace Trelvane::Client
{
    namespace
    {
        class BossesTest : public Arena
        {
        protected:
            BossesTest()
            {
                // The target stands at the origin and bosses are summoned along the Z axis, so the
                // distance given to Summon is the one between them.
                Prey = &Put(EFraction::Player, {});
                Prey->IsImmortal = true;
                Prey->IsCanAttack = false;
            }

            EnemyProfile& Summon(EMob kind, float distance)
            {
                auto& mob = *Clone(PrefabExt::GetPrefab(kind, 0), {.Position = Vector3{0, 0, distance}});
                // InitEnemy comes before the settings below, which would otherwise be open to
                // change by it.
                mob.InitEnemy(MobTypeList::GetMobType(kind), 0, EFraction::Boss);
                mob.IsNoHide = true;
                mob.SetMoveTypeFreeMove();
                Face(*mob.Person, *Prey);
                return mob;
            }

            // As while a page hides the world.
            static void HideGround()
            {
                // Only the collider goes, so the ground is still seen but searches for it find
                // nothing.
                for (auto* body : Scenes::FindComponents<BoxCollider>())
                    if (body->Name() == "Ground")
                        body->SetEnabled(false);
            }

            // By a blow, as in a fight.
            void Kill(Link<Person> boss)
            {
                // The numbers are far above any health, and the reach of 30 keeps distance from
                // mattering.
                auto profile = Plain();
                profile->RightHand.MeleeDamage.V = profile->RightHand.MeleeCriticalDamage.V = 1'000'000;
                profile->Attack.AttackDistance.V = 30;
                auto& killer = Put(EFraction::Player, boss->Position() + Vector3::Right, profile);
                killer.IsImmortal = true;
                MakeSure(killer);
                // A boss may survive a blow by his own rules, so it is repeated, but at most 50
                // times: then the check below fails instead of the test hanging.
                for (int blow = 0; blow < 50 && !boss->IsDead(); ++blow)
                    CombatLogic2::DirectDamage(*boss, &killer, 1'000'000, boss->CombatProfile->Common.ArmorParts()[0],
                                               HitIconInfoE::No);
                // The killer goes at once, or a boss who rises again would have a second target.
                killer.GetObject().DestroyNow();
                EXPECT_TRUE(boss->IsDead());
            }

            Link<Person> Prey;
        };
    }

    TEST_F(BossesTest, TheBaronLeapsBitesAndSwipesAndGetsHisNumbersBack)
    {
        auto& baron = Summon(EMob::BossBaron, 8);
        // He may not walk, so a leap is his only way over the 8 metres. While he is in the air his
        // agent is off, and it comes on again where he lands.
        baron.SetMoveTypeNotMove();
        ASSERT_TRUE(WaitUntil([&] { return !baron.Agent->IsEnabled(); }));
        Wait(0.4f);
        Look("BaronLeaps");
        ASSERT_TRUE(WaitUntil([&] { return baron.Agent->IsEnabled(); }));
        EXPECT_LT(baron.Person->GetDistance(*Prey), 3);
        // He bites with his usual melee switched off, and must have it back within 3 seconds.
        ASSERT_TRUE(WaitUntil([&] { return !baron.Person->MeleeCombatPossible; }, 60));
        EXPECT_TRUE(WaitUntil([&] { return baron.Person->MeleeCombatPossible; }, 3));

        // With the first target that makes five within a metre.
        for (const float side : {-1.0f, -0.5f, 0.5f, 1.0f}) // a crowd gets a swipe
        {
            auto& other = Put(EFraction::Player, Prey->Position() + Vector3::Right * side);
            other.IsImmortal = true;
            other.IsCanAttack = false;
        }
        // The swipe raises the number of targets to 6 for its time. Afterwards it must fall again,
        // or each later blow would hit like a swipe.
        const auto& reach = baron.Person->CombatProfile->Attack.MaxTargets;
        EXPECT_TRUE(WaitUntil([&] { return reach.GetValue() == 6; }, 20));
        EXPECT_TRUE(WaitUntil([&] { return reach.GetValue() < 6; }, 5));
        Kill(baron.Person);
        // What follows his death runs on for a while, so that an error there would show.
        Wait(15);
    }

    // He came down nowhere, 20 metres above his aim.
    TEST_F(BossesTest, TheBaronComesDownAlsoWhereNoGroundIsFound)
    {
        HideGround();
        auto& baron = Summon(EMob::BossBaron, 8);
        baron.SetMoveTypeNotMove();
        ASSERT_TRUE(WaitUntil([&] { return !baron.Agent->IsEnabled(); }));
        Wait(2);
        EXPECT_LT(baron.Person->GetDistance(*Prey), 3);
    }

    TEST_F(BossesTest, TheCyborgThrowsHisAxesBothWaysAndFetchesThem)
    {
        auto& cyborg = Summon(EMob::BossCyborg, 8);
        auto& hands = *cyborg.GetComponent<BossCyborgController>();
        const auto isThrown = [] { return Scenes::FindComponent<FallenTopors>(false) != nullptr; };
        // Brings about a throw: he stands still, the target is moved 8 metres away from him, and
        // the timer of his special attack is used up.
        const auto stepBack = [&]
        {
            cyborg.SetMoveTypeNotMove();
            cyborg.StopMove();
            Prey->Agent->Warp(cyborg.Person->Position() - Vector3::Forward * 8);
            hands.SpecAttackTimer = 0;
        };
        for (int way = 0; way < 2; ++way)
        {
            // In each frame in which he holds his axe and is free to attack, he is set up for a
            // throw again. The comma makes that part false, so only axes that are out end the
            // wait.
            ASSERT_TRUE(WaitUntil(
                [&]
                {
                    return isThrown() ||
                           (hands.ToporL->IsActiveSelf() && cyborg.Person->IsCanAttack && (stepBack(), false));
                }));
            EXPECT_FALSE(hands.ToporL->IsActiveSelf());
            Wait(0.7f);
            Look("CyborgThrows");
            // Both axes must be in his hands again, and two seconds later none may be left in the
            // scene.
            ASSERT_TRUE(WaitUntil([&] { return hands.ToporL->IsActiveSelf() && hands.ToporR->IsActiveSelf(); }, 40));
            Wait(2);
            EXPECT_FALSE(isThrown());
        }
        stepBack();
        Wait(1.5f);
        // His death must clear away the axes that are still out.
        Kill(cyborg.Person); // in the middle of a throw
        Wait(20);
        EXPECT_FALSE(isThrown());
    }

    // They hung where he could not fetch them, and he went on with bare hands.
    TEST_F(BossesTest, TheCyborgsAxesComeDownAlsoWhereNoGroundIsFound)
    {
        HideGround();
        Summon(EMob::BossCyborg, 8).SetMoveTypeNotMove();
        const FallenTopors* axe = nullptr;
        // The assignment inside the test keeps the axe that ended the wait, for the check of its
        // height.
        ASSERT_TRUE(WaitUntil([&] { return (axe = Scenes::FindComponent<FallenTopors>(false)) != nullptr; }));
        EXPECT_LT(axe->GetTransform().Position().Y, 2);
    }

    TEST_F(BossesTest, AnAxeThatIsThrownAsABodyHurtsWhomItMeetsAndComesBackToItsHand)
    {
        auto& cyborg = Summon(EMob::BossCyborg, 3);
        cyborg.SetMoveTypeNotMove();
        // He may not attack by himself, so a hit can only come from the throw below.
        cyborg.Person->IsCanAttack = false;
        MakeSure(*cyborg.Person);
        Wait(0.5f);
        auto& axe = *cyborg.GetComponentBelow<BossCyborgToporController>();
        // Remembered before the throw, since the axe leaves its parent in flight.
        const auto* hand = axe.GetObject().Parent();
        int hits = 0;
        Prey->OnPreDamageSelf.Add(Prey, [&](CalcResult2&) { ++hits; });
        axe.Throw(*cyborg.Person, *Prey);
        EXPECT_TRUE(axe.IsNotInHand);
        Wait(0.2f);
        Look("AxeFlies");
        EXPECT_TRUE(WaitUntil(
            [&]
            {
                // The blade goes off when it has met something. Until then the target is moved
                // into the axe's way in each frame, so the test does not depend on its aim.
                if (!axe.Blade->IsEnabled()) // it has met something
                    return true;
                Prey->Agent->Warp(axe.GetTransform().Position());
                return false;
            },
            5));
        Wait(2); // a blow takes its time
        EXPECT_GT(hits, 0);
        axe.Take();
        Wait(1);
        EXPECT_EQ(axe.GetObject().Parent(), hand);
        // Near zero in the space of the hand: it lies in its old place and not just under the old
        // parent.
        EXPECT_LT(axe.GetTransform().LocalPosition().Length(), 0.01f);
    }

    TEST_F(BossesTest, IronconBurnsWhoIsFarWithHisBeamAndWhoIsNearWithHisDome)
    {
        for (const bool isFar : {true, false})
        {
            auto& ironcon = Summon(EMob::BossIroncon, isFar ? 7 : 2);
            // Far off, he is kept from walking up to the target, or he would come near enough for
            // the dome.
            if (isFar)
                ironcon.SetMoveTypeNotMove();
            const auto& weapons = *ironcon.GetComponent<BossIronconController>();
            auto& weapon = isFar ? *weapons.Laser : *weapons.Wave;
            bool isBurnt = false;
            // The event comes for each one hurt, so a later one must not wipe out that the target
            // was burnt.
            weapon.Damaged.Add([&](DamageHelper&, Person& who) { isBurnt |= &who == Prey; });
            ASSERT_TRUE(WaitUntil([&] { return weapon.IsActive(); }, 40)) << isFar;
            Wait(0.5f);
            Look(isFar ? "IronconBeam" : "IronconDome");
            EXPECT_TRUE(WaitUntil([&] { return !weapon.IsActive() && ironcon.Person->IsCanAttack; }, 5));
            EXPECT_TRUE(isBurnt) << isFar;
            // The next round needs a field with only its own Ironcon.
            ironcon.GetObject().DestroyNow();
        }
    }

    TEST_F(BossesTest, APirateRaisesHisBrotherAndTheyDieOnlyTogether)
    {
        const Link first = Summon(EMob::BossPirat, 5).GetComponent<BossPiratController>(),
                   second = Summon(EMob::BossPirat2, -5).GetComponent<BossPiratController>();
        // No spawn point has paired them here, so each is told of the other by hand.
        first->OtherPirat = second;
        second->OtherPirat = first;
        Wait(2);
        const Link brother = second->GetComponent<Person>();
        Kill(brother);
        // His body is dead, but as long as the other stands the pirate himself is not. The other
        // one then raises him with full health.
        EXPECT_FALSE(second->IsDeath);
        ASSERT_TRUE(WaitUntil([&] { return second->IsAlive; }, 40));
        EXPECT_FALSE(brother->IsDead());
        EXPECT_EQ(brother->GetHealthCoef(), 1);
        Wait(1);
        Look("Pirates");

        // Both fall without a frame between them, so neither has time to raise the other.
        Kill(brother);
        Kill(first->GetComponent<Person>());
        EXPECT_TRUE(first->IsDeath);
        Wait(1);
        // The link is empty once its object is gone.
        EXPECT_FALSE(second);
    }

    // Else he would lie there for ever, and could be met nowhere else.
    TEST_F(BossesTest, APirateWhoLiesLeavesTheMapWithHisBrother)
    {
        auto& land = Object::Create("land");
        // The land only has to carry the data the point asks for, and is kept inactive.
        land.SetActive(false);
        auto& terra = land.AddComponent<TerraDataBehaviour>();
        terra.Data = MakeRef<TerrainDataDescription>();
        auto& point = Object::Create("point").AddComponent<SpawPointController>();
        point.Terra = &terra;
        // Spawned through a point, the first pirate brings his brother himself; the test waits for
        // that below.
        const Link first = point.InstantiateMob({0, 0, 5}, EMob::BossPirat, 0)->GetComponent<BossPiratController>();
        first->IsFirst = true;
        Wait(1);
        ASSERT_TRUE(first->OtherPirat);
        const Link second = first->OtherPirat;
        Kill(first->GetComponent<Person>());
        // He lies dead but stays in the scene while his brother stands.
        ASSERT_TRUE(first);
        second->DestroyObject();
        Wait(FrameSeconds);
        EXPECT_FALSE(first);
    }

    TEST_F(BossesTest, EveryEnemyFindsHisWayToABlow)
    {
        for (const auto kind : ValuesOf<EMob>())
        {
            using enum EPersonGoup;
            const auto group = EnumsExtensions::GetGroup(kind);
            // Kinds of the other groups are passed over; a kind added to one of these groups is
            // tested by itself.
            if (group != Bug && group != Demon && group != Boss && group != Apostate && group != Fly &&
                group != CastleBoss && group != Ally)
                continue;
            const Link mob = &Summon(kind, 4);
            if (auto* beast = mob->GetComponent<BugBossController>()) // he needs a map to roam on
                beast->SetEnabled(false);
            bool hasStruck = false;
            mob->Person->OnAttackCalc.Add([&](CalcResult2&) { hasStruck = true; });
            // The wait also ends when the mob is gone, so it is asked once more whether it struck:
            // one that vanished without a blow has failed.
            EXPECT_TRUE(WaitUntil([&] { return hasStruck || !mob; }, 20) && hasStruck) << NameOf(kind);
            // It may have removed itself by its own attack.
            if (mob)
                mob->GetObject().DestroyNow();
            // What this kind has laid on the target must not act on in the fight with the next.
            Prey->RemoveAllBuffs();
        }
    }
}
