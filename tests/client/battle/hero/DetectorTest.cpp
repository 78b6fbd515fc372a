/*
 * Checks whom a person picks as a target and what the hero's autopilot makes of it. Some tests
 * call Detector::FindEnemy themselves and read the TargetsList; others switch on AutoRun and
 * AutoTarget and let time run until a distance or a loss of health shows what he chose. An enemy
 * whose health coefficient falls below 1 has been struck, and a distance above 12 means that the
 * hero has left. Several enemies get a huge durability, so that the outcome hangs on his choice
 * and not on a quick kill.
 */
#include "client/battle/hero/Detector.h"

#include "client/battle/Arena.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/hero/DetectorPlayer.h"
#include "client/battle/map/BattleAttackController.h"
#include "client/battle/units/TargetsList.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/PlayerLinks.h"
#include "common/equipment/combat/CombatProfile.h"
#include "platform/maths/Maths.h"
#include "platform/physics/Collider.h"

namespace Trelvane::Client
{
    class DetectorTest : public Arena
    {
    protected:
        // On an arc, so that nobody hides another.
        void PutCrowd(float distance)
        {
            constexpr int count = 14;

            for (int i = 0; i < count; ++i)
            {
                // The angles run from 30 to 30 + 120 * 13 / 14, about 141 degrees, counted from Z
                // towards X. At a distance of 8 everyone thus stands at X 4 or more, and the line
                // along Z stays free for the one who is wanted.
                const float angle = 30 + 120 * static_cast<float>(i) / count;
                Put(EFraction::Enemy, Vector3{Sin(angle), 0, Cos(angle)} * distance).CombatProfile->PersonGroup =
                    EPersonTarget::Humanoid;
            }
        }

        void PutCliff(Vector3 middle, Vector3 size)
        {
            constexpr int ground = 12;

            auto& cliff = Object::Create("cliff");
            cliff.Layer = ground;
            cliff.GetTransform().SetPosition(middle);
            cliff.GetTransform().SetScale(size);
            cliff.AddComponent<BoxCollider>();
            // A frame passes before the test goes on, so nobody is looked for in the same frame in
            // which the cliff appears.
            Wait(FrameSeconds);
        }
    };

    TEST_F(DetectorTest, WhoIsAttackedFirstIsFoundBehindACrowd)
    {
        auto& looker = Put(EFraction::Player, {});
        looker.CombatProfile->Priority = {EPersonTarget::Turret};
        PutCrowd(8);
        // The crowd is nearer, at 8 against 15, so only the priority can make this one the choice.
        auto& wanted = Put(EFraction::Enemy, {0, 0, 15});
        wanted.CombatProfile->PersonGroup = EPersonTarget::Turret;

        Detector::FindEnemy(&looker, false, 0);
        // The search has to come first: this step chooses among those whom it has put on the list.
        looker.TargetsList->SetPriorityMainTarget(looker.CombatProfile->Priority);
        EXPECT_EQ(looker.TargetsList->MainPerson(), &wanted);
    }

    TEST_F(DetectorTest, TheHeroSeesAnEnemyBehindADozenWhoHide)
    {
        auto& hero = *PutHero({}).GetComponent<Person>();
        // The wall stands at X 3 and reaches from Z -20 to 20. It hides the whole crowd, which
        // begins at X 4, but not the enemy at X 0.
        PutCliff({3, 0, 0}, {0.5F, 20, 40});
        PutCrowd(8);
        auto& wanted = Put(EFraction::Enemy, {0, 0, 15});

        Detector::FindEnemy(&hero, false, 0);
        EXPECT_EQ(hero.TargetsList->MainPerson(), &wanted);
    }

    TEST_F(DetectorTest, TheAutopilotGoesAroundWhatHidesAnEnemyBesideHim)
    {
        PlayerOptions::I().AutoRun = PlayerOptions::I().AutoTarget = true;
        // The wall covers X -1 to 1, halfway to the enemy at Z 3, so he has to step aside before
        // he can strike.
        PutCliff({0, 0, 1.5F}, {2, 20, 0.5F});
        for (const auto weapon : {EWeapon::ResonatorSword, EWeapon::Goliath})
        {
            SCOPED_TRACE(NameOf(weapon));
            auto& hero = PutHero({}, weapon);
            auto& enemy = Put(EFraction::Enemy, {0, 0, 3});
            enemy.IsCanAttack = false;
            MakeSure(*hero.Person);
            EXPECT_TRUE(WaitUntil([&] { return enemy.GetHealthCoef() < 1; }, 15));
            // Both go at once, since the next round puts a new pair in the same places.
            hero.GetObject().DestroyNow();
            enemy.GetObject().DestroyNow();
        }
    }

    // A pyramid heals faster than a light weapon hurts her, and can't follow him.
    TEST_F(DetectorTest, OnHisOwnHeLeavesAPyramidThatHeHurtsInVainButFightsWhomThePlayerPointsOut)
    {
        PlayerOptions::I().AutoRun = PlayerOptions::I().AutoTarget = true;
        auto& hero = PutHero({}, EWeapon::Goliath);
        // He has to last through long waits beside her, and only his own decision may end the
        // fight.
        hero.Person->IsImmortal = true;
        auto rooted = Plain();
        rooted->Common.TotalDurability.V = 1e6F;
        rooted->Common.Movement.V = 0;
        auto& pyramid = PutMob(EMob::BugTank, EFraction::Enemy, {0, 0, 3.5F});
        pyramid.InitCastProfile(rooted, -1);
        ASSERT_TRUE(WaitUntil([&] { return hero.Detector->CurrentTarget() == &pyramid; }));
        EXPECT_TRUE(WaitUntil([&] { return hero.Person->GetDistance(pyramid) > 12; }, 60));
        EXPECT_FALSE(hero.Person->TargetsList->MainPerson());

        // This one stands 1.5 behind the pyramid: giving her up must not keep him away from others
        // near her.
        auto& other = Put(EFraction::Enemy, {0, 0, 5});
        EXPECT_TRUE(WaitUntil([&] { return hero.Detector->CurrentTarget() == &other; }, 15));
        other.GetObject().DestroyNow();
        // A click 2 beside her, with no target named, is enough to make him take her up again.
        hero.SetMovementTarget(pyramid.Position() + Vector3::Right * 2, EMoveState::ToClick);
        EXPECT_TRUE(WaitUntil([&] { return hero.Detector->CurrentTarget() == &pyramid; }, 15)) << "he is sent there";
        // The click gives her one more chance only: when he has hurt her in vain again, he leaves.
        EXPECT_TRUE(WaitUntil([&] { return hero.Person->GetDistance(pyramid) > 12; }, 30));
        hero.Detector->SetMainTarget(&pyramid, true);
        EXPECT_TRUE(WaitUntil([&] { return hero.Detector->CurrentTarget() == &pyramid; }, 15));
    }

    // From afar she is closed.
    TEST_F(DetectorTest, WhoIsSentAtAPyramidWithALongGunComesNear)
    {
        auto& hero = PutHero({}, EWeapon::Cracker);
        auto rooted = Plain();
        rooted->Common.Movement.V = 0;
        auto& pyramid = PutMob(EMob::BugTank, EFraction::Enemy, {0, 0, 18});
        pyramid.InitCastProfile(rooted, -1);
        // She can't die, so the approach can't be cut short by a kill.
        pyramid.IsImmortal = true;
        hero.Detector->SetMainTarget(&pyramid, true);
        hero.SetMovementTarget(pyramid.Position(), EMoveState::ToDoubleTarget);
        Wait(12);
        // He starts 18 away, so he must have come at least 10 nearer.
        EXPECT_LT(hero.Person->GetDistance(pyramid), 8);
    }

    // With one of those the battle would end while others strike him.
    TEST_F(DetectorTest, TheCrosshairOffersNobodyBeyondHisSearch)
    {
        auto& hero = PutHero({});
        // One unit beyond the search, while the other enemy is at 8: the test needs a
        // SearchDistance above 8.
        Put(EFraction::Enemy, {0, 0, Detector::SearchDistance + 1});
        auto& near = Put(EFraction::Enemy, {0, 0, 8});
        auto& panel = Object::Create("panel");
        // This comes before AddComponent, so the controller is never active on a bare panel.
        panel.SetActive(false); // it has no parts
        auto& crosshair = panel.AddComponent<BattleAttackController>();
        crosshair.Person = hero.Person;
        // Without an earlier target the click has to find one by itself.
        hero.Detector->SetMainTarget(nullptr, true);
        crosshair.OnClickMob();
        EXPECT_EQ(hero.Detector->MainTarget(), &near);
    }

    // Else he would run into the same blows again and again, while his rival heals.
    TEST_F(DetectorTest, OnHisOwnHeDoesNotWakeWhoHasFelledHimTwice)
    {
        PlayerOptions::I().AutoRun = PlayerOptions::I().AutoTarget = true;
        auto& hero = PutHero({});
        auto tough = Plain();
        tough->Common.TotalDurability.V = 1e6F;
        auto& rival = Put(EFraction::Enemy, {0, 0, 3}, tough);
        const auto& target = [&]() -> const Person* { return hero.Detector->CurrentTarget(); };
        // Waits until he has picked the rival by himself, then fells him in the rival's name and
        // brings him back. The wait makes the second fall count as a second attempt of his own.
        const auto fall = [&]
        {
            ASSERT_TRUE(WaitUntil([&] { return target() == &rival; }, 15));
            hero.Person->Death(&rival, false);
            hero.Respawn(false);
        };
        fall();
        fall();
        EXPECT_TRUE(WaitUntil([&] { return hero.Person->GetDistance(rival) > 12; }, 30));
        EXPECT_NE(target(), &rival);

        auto& friendly = Put(EFraction::Player, rival.Position() + Vector3::Forward);
        friendly.IsCanAttack = false;
        // The rival now has a friend of the hero as his target, and that must outweigh the two
        // falls.
        rival.TargetsList->SetMainTarget(rival, &friendly);
        EXPECT_TRUE(WaitUntil([&] { return target() == &rival; }, 30)) << "he lets a friend down";
    }

    // Else he would run from him for minutes, and never strike.
    TEST_F(DetectorTest, OnHisOwnHeFightsAChaserToWhomHeHasFallenTwice)
    {
        PlayerOptions::I().AutoRun = PlayerOptions::I().AutoTarget = true;
        auto& hero = PutHero({});
        auto& chaser = PutMob(EMob::BugTank, EFraction::Enemy, {0, 0, 14});
        for (int fall = 0; fall < 2; ++fall)
        {
            // Both falls are booked without a fight, before the chaser's brain is switched on, so
            // he already has them against him when the chase begins.
            hero.Person->Death(&chaser, false);
            hero.Respawn(false);
        }
        auto& brain = *chaser.Mob();
        brain.Init(EMob::BugTank, chaser.CombatProfile, EFraction::Enemy);
        brain.SetMoveTypeFreeMove();
        brain.SetEnabled(true);
        EXPECT_TRUE(WaitUntil([&] { return chaser.GetHealthCoef() < 1; }, 30));
    }

    // While he stands in a cellar no wave sets out.
    TEST_F(DetectorTest, OnHisOwnHeComesOutFromUnderARoofWhenNobodyIsLeft)
    {
        PlayerOptions::I().AutoRun = true;
        auto& hero = PutHero({});
        MakeSure(*hero.Person);
        // The roof covers X -4 to 8 and Z -6 to 6 at a height of 5, so the start, the clicked
        // place and the later enemy are all beneath it.
        PutCliff({2, 5, 0}, {12, 0.5F, 12});
        PlayerLinks::Place = EHeroPlace::Podval;
        hero.SetMovementTarget({-1, 0, 0}, EMoveState::ToClick);
        // With AutoRun on and nobody to fight he must still stay for 40 seconds, because a click
        // sent him here. Only after the fight below is he to come out on his own.
        Wait(40);
        ASSERT_TRUE(hero.Person->IsInPodval()) << "the player has sent him there";
        auto& enemy = Put(EFraction::Enemy, {0, 0, 1});
        ASSERT_TRUE(WaitUntil([&] { return enemy.GetHealthCoef() < 1; }));
        enemy.GetObject().DestroyNow();
        EXPECT_TRUE(WaitUntil([&] { return !hero.Person->IsInPodval(); }, 60));
    }

    // A guard strikes nobody beyond his border, and heals: he could be shot at for ever.
    TEST_F(DetectorTest, OnHisOwnHeGoesToAGuardWhomHeHurtsInVain)
    {
        PlayerOptions::I().AutoRun = PlayerOptions::I().AutoTarget = true;
        const MapPos land{3, 3};
        const auto border = ClientPositionExt::GetCentrPos(land) + Vector3::Forward * 15;
        // The guard is 13 from the middle of his land and the hero 17, with the border at 15
        // between them.
        auto& guard = PutMob(EMob::BugTank, EFraction::Enemy, border - Vector3::Forward * 2);
        auto tough = Plain();
        tough->Common.TotalDurability.V = 1e6F;
        guard.InitCastProfile(tough, -1);
        guard.Mob()->SetMoveTypeWarpToBase(guard.Position(), land);
        auto& hero = PutHero(border + Vector3::Forward * 2, EWeapon::Goliath);
        // It is enough that he crosses the border; nobody has to fall.
        EXPECT_TRUE(WaitUntil([&] { return ClientPositionExt::IsOnLand(land, hero.Person->Position()); }, 40));
    }
}
