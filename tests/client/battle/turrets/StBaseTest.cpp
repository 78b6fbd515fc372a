/*
 * Lets weapons, turrets and mobs fight in the arena and checks pace, aim, range, sound and the
 * fate of bullets. Most tests put a shooter and a target, make the shooter sure of his hits, set
 * him to fight and wait until the target's health or a counter shows the effect. Results are read
 * from shared places as well: bullets are children of EffectsDb::Bullets, and explosions sound
 * below EffectsDb::Effects. Tests that loop over several weapons or kinds remove their units after
 * each round, so that the next one starts with an empty field.
 */
#include "client/battle/turrets/StBase.h"
#include "client/battle/Arena.h"
#include "client/battle/hits/CalcResult2.h"
#include "client/battle/turrets/EffectsDb.h"
#include "client/battle/turrets/effects/DamageLaserController.h"
#include "client/battle/turrets/projectiles/BulletTargetV2.h"
#include "client/battle/turrets/weapons/WeaponShot.h"
#include "client/toolkit/looks/EEnviroment.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/buildings/BuildingType.h"
#include "platform/animation/Animator.h"
#include "platform/physics/Collider.h"
#include "platform/scenes/Templates.h"
#include "platform/sound/SoundSource.h"

namespace Trelvane::Client
{
    struct StBaseTest : Arena
    {
        // A target that outlasts long fire. Even a loss of 1 out of a million gives a health share
        // of 0.999999, which a float can tell from 1, so the tests can wait for GetHealthCoef to
        // fall below 1.
        static Ref<CombatProfile> Dummy()
        {
            auto profile = Plain();
            profile->Common.TotalDurability.V = 1e6f;
            return profile;
        }
    };

    TEST_F(StBaseTest, AGunKeepsItsPaceAndPausesToReload)
    {
        for (const auto race : {EPersonRace::Bug, EPersonRace::Turret})
        {
            SCOPED_TRACE(NameOf(race));
            auto& shooter = Put(EFraction::Player, {0, 0, -1}, Shooter(), race);
            auto& target = Put(EFraction::Enemy, {1, 0, 5}, Dummy());
            std::vector<float> hits;
            // The times are those of the hits and not of the shots. Shooter and target stand
            // still, so the flight takes about equally long each time and drops out of the
            // differences.
            target.OnPreDamageSelf.Add([&](CalcResult2&) { hits.push_back(Clock::Seconds()); });
            MakeSure(shooter);
            Engage(shooter);

            ASSERT_TRUE(WaitUntil([&] { return hits.size() == 6; }));
            // Four shots come a second apart, then the gun reloads. The gap between hits[3] and
            // hits[4] is therefore about 2.1 seconds, and the pace of one second is back with
            // hits[5].
            for (const size_t shot : {1, 2, 3, 5})
                EXPECT_NEAR(hits[shot] - hits[shot - 1], 1, 0.15f) << shot;
            EXPECT_NEAR(hits[4] - hits[3], 2.1f, 0.25f);
            // Both leave before the round ends, because the handler on the target holds a
            // reference to this round's list of hits.
            shooter.GetObject().DestroyNow();
            target.GetObject().DestroyNow();
        }
    }

    TEST_F(StBaseTest, AStaffThatWasReloadedWhileItsHeroWasStunnedFiresAgain)
    {
        auto& hero = *PutHero({}, EWeapon::Pointer).Person;
        auto& target = Put(EFraction::Enemy, {0, 0, 3.6f}, Dummy());
        // The target must not strike back, or its blows could disturb the hero while the staff is
        // watched.
        target.IsCanAttack = false;
        int hits = 0;
        target.OnPreDamageSelf.Add([&](CalcResult2&) { ++hits; });
        auto& staff = *hero.GetStComponent(EHand::Right);
        // The stun has to begin in the middle of a reload. It lasts two seconds longer than the
        // longest reload, so the reload runs out while the hero can do nothing.
        ASSERT_TRUE(WaitUntil([&] { return staff.IsReloading; }));
        const float stun = staff.ReloadTimeMax + 2;
        hero.Stun(stun);
        Wait(stun);
        // The count is taken when the stun is over, so that hits from before it don't pass for new
        // ones.
        const int before = hits;
        EXPECT_TRUE(WaitUntil([&] { return hits > before; }));
    }

    TEST_F(StBaseTest, AGunThatIsSurerThanSureDoesNotScatter)
    {
        const auto& gun = *PutHero({}, EWeapon::Gladiator).Person->GetStComponent(EHand::Right);
        gun.GetHand().RangeAccuracy.V = 5;
        auto& bullet = Object::Create("bullet").GetTransform();
        // Scatter is a matter of chance, and one shot could go straight by luck. Twenty in a row
        // have to stay within a millimetre of the middle, as the aim lies along Z and X is the
        // sideways part.
        for (int i = 0; i < 20; ++i)
            EXPECT_NEAR(gun.BulletShift(bullet, {}, {0, 0, 20}, 25).X, 0, 0.001F);
    }

    TEST_F(StBaseTest, ShotsAndExplosionsAreHeard)
    {
        auto& audio = *Clone(Templates::Find("Audio/AudioManager"));
        // Looks through the sound sources of an object and those below it, and is content if one
        // of them is playing the named sound.
        const auto isHeard = [](const Object& from, const char* sound)
        {
            return std::ranges::any_of(from.GetComponentsBelow<SoundSource>(),
                                       [sound](const auto* source) { return source->IsPlaying(sound); });
        };
        auto& target = Put(EFraction::Enemy, {0, 0, 3.6f}, Dummy());
        target.IsCanAttack = false;
        for (const auto& [weapon, sound] : {std::pair(EWeapon::Goliath, "Bayonet"), {EWeapon::Pointer, "Sharp"}})
        {
            auto& hero = *PutHero({}, weapon).Person;
            // The check follows directly on the first shot, since a short sound would soon be
            // over.
            ASSERT_TRUE(WaitUntil([&] { return hero.GetStComponent(EHand::Right)->BulletsUsed > 0; }));
            EXPECT_TRUE(isHeard(hero.GetObject(), sound)) << sound;
            hero.GetObject().DestroyNow();
        }
        // The one who explodes is gone soon, so her sound is looked for among the shared effects
        // and not on her own object.
        PutMob(EMob::Mahpella, EFraction::Enemy, {}).Death(nullptr, false);
        EXPECT_TRUE(isHeard(*EffectsDb::Effects(), "ExplosionMahpella"));
        audio.DestroyNow();
    }

    TEST_F(StBaseTest, AGunThatHasUnfoldedAimsItsBarrelAgain)
    {
        auto& gun = *Clone(Templates::Find("Prefabs/Buildings/Dummy/DTurretMinelayer"));
        auto& animator = gun.AddComponent<Animator>();
        animator.SetPlan(Resources::Load<AnimatorPlan>("Figures/FoldingGun"));
        // The order matters: the gun has to be folded for three seconds before it can unfold, and
        // the test needs the state after unfolding.
        for (const bool isFolded : {true, false})
        {
            animator.SetBool("Activate", isFolded);
            Wait(3);
        }
        auto& barrel = gun.FindBelow("Barrel")->GetTransform();
        // The barrel is turned by hand and has to keep its 15 degrees. Were the animator still
        // writing to it, the angle would be overwritten within the 0.2 seconds.
        barrel.SetLocalRotation(Quaternion::Euler({15, 0, 0}));
        Wait(0.2F);
        EXPECT_NEAR(barrel.LocalAngles().X, 15, 0.1F);
    }

    // The animator is told of a shot only while the staff hangs down.
    TEST_F(StBaseTest, AStaffStaysRaisedWhileItFires)
    {
        auto& hero = *PutHero({}, EWeapon::Pointer).Person;
        const Link<Person> target = &Put(EFraction::Enemy, {0, 0, 3.6f}, Dummy());
        target->IsCanAttack = false;
        const auto handHeight = [&] { return hero.GetObject().FindBelow("RightHand")->GetTransform().Position().Y; };
        // Measured before the hero has had time to raise the staff. Both limits below are counted
        // from this height.
        const float hanging = handHeight();
        ASSERT_TRUE(WaitUntil([&] { return hero.GetStComponent(EHand::Right)->BulletsUsed > 0; }));
        Wait(0.6F);
        // Twenty looks at intervals of 0.2 seconds cover four seconds, enough to take in the
        // pauses between shots, when the hand might sink.
        for (int i = 0; i < 20; ++i)
        {
            EXPECT_GT(handHeight(), hanging + 0.3F) << i;
            Wait(0.2F);
        }
        Look("staff");
        // With nobody left to shoot at, the hand has to come down again. This shows that the
        // height above came from the fight.
        target->GetObject().DestroyNow();
        EXPECT_TRUE(WaitUntil([&] { return handHeight() < hanging + 0.1F; }, 5));
    }

    // A blow, and the strike of a staff, go by the middle.
    TEST_F(StBaseTest, ABodyThatIsNearOnlyByItsWidthIsStruckAllTheSame)
    {
        for (const auto& [weapon, distance] : {std::pair(EWeapon::Goliath, 4.0F), {EWeapon::Haze, 6.5F}})
        {
            SCOPED_TRACE(NameOf(weapon));
            auto& hero = *PutHero({}, weapon).Person;
            auto& target = Put(EFraction::Enemy, {0, 0, distance}, Dummy());
            target.IsCanAttack = false;
            // The body becomes five times as wide and deep, while Size is set to 1. Its surface is
            // thus much nearer than its middle, which lies 4 or 6.5 away.
            target.GetTransform().SetScale({5, 1, 5});
            target.Size = 1;
            MakeSure(hero);
            EXPECT_TRUE(WaitUntil([&] { return target.GetHealthCoef() < 1; }, 10));
            hero.GetObject().DestroyNow();
            target.GetObject().DestroyNow();
        }
    }

    TEST_F(StBaseTest, AnEdgeBesideHisSightStopsNoBullet)
    {
        // The layer the edge is put on, so that it counts as part of the landscape and not as a
        // unit.
        constexpr int ground = 12;

        auto& edge = Object::Create("edge");
        edge.Layer = ground;
        // With a collider of unit size, the scale makes the edge reach from 0.2 to 2.2 along X and
        // from 1.7 to 2.1 along Z. The straight line from the hero to his target runs at X = 0 and
        // passes it by 0.2.
        edge.GetTransform().SetPosition({1.2F, 0, 1.9F});
        edge.GetTransform().SetScale({2, 10, 0.4F});
        edge.AddComponent<BoxCollider>();
        auto& hero = *PutHero({}, EWeapon::Goliath).Person;
        auto& target = Put(EFraction::Enemy, {0, 0, 5}, Dummy());
        target.IsCanAttack = false;
        MakeSure(hero);
        EXPECT_TRUE(WaitUntil([&] { return target.GetHealthCoef() < 1; }, 10));
    }

    // Her magazine fills up charge by charge.
    TEST_F(StBaseTest, ThePyramidFiresAsLongAsSomebodyIsThere)
    {
        auto& pyramid = PutMob(EMob::Mahpella, EFraction::Enemy, {});
        auto& target = Put(EFraction::Player, {0, 0, 4}, Dummy());
        target.IsCanAttack = false;
        int hits = 0;
        target.OnPreDamageSelf.Add([&](CalcResult2&) { ++hits; });
        MakeSure(pyramid);
        Engage(pyramid);
        Wait(30);
        const int before = hits;
        // Hits in the first thirty seconds alone would not show that the magazine fills up again.
        EXPECT_GT(before, 0);
        Wait(20);
        // At least two more hits are asked for, because a single one could come from a shot that
        // was already on its way when the count was taken.
        EXPECT_GT(hits, before + 1);
    }

    TEST_F(StBaseTest, NobodyIsShotBeyondTheRangeOrByAFriend)
    {
        auto& shooter = Put(EFraction::Player, {}, Shooter());
        auto& target = Put(EFraction::Enemy, {0, 0, 14}, Dummy());
        // Sight reaches 20 and the target stands at 14, so the shooter can see it. If no bullet is
        // used, it is the weapon's range that holds him back.
        shooter.CombatProfile->Common.Vision.V = 20;
        MakeSure(shooter);
        Engage(shooter);
        Wait(4);
        EXPECT_EQ(shooter.GetStComponent(EHand::Right)->BulletsUsed, 0);

        target.GetTransform().SetPosition({0, 0, 8});
        // A slow bullet needs about 8 / 3 = 2.7 seconds to the target and passes Z = 5 after 1.7.
        // That leaves time to put a friend in its way after the shot.
        shooter.GetHand(EHand::Right).RangeBulletVelocity.V = 3;
        ASSERT_TRUE(WaitUntil([&] { return shooter.GetStComponent(EHand::Right)->BulletsUsed > 0; }));
        auto& between = Put(EFraction::Player, {0, 0, 5});
        // First wait until the bullet has reached the enemy. Before that, the friend's full health
        // would prove nothing.
        EXPECT_TRUE(WaitUntil([&] { return target.GetHealthCoef() < 1; }));
        EXPECT_EQ(between.GetHealthCoef(), 1);
    }

    TEST_F(StBaseTest, ABulletOutlivesItsShooterOrItsTarget)
    {
        for (const bool shooterGoes : {true, false})
        {
            auto slow = Shooter();
            // From -1 to 6 the bullet has 7 to fly, which takes 2.3 seconds at this speed. After
            // 0.7 seconds it has covered some 2 and is still in the air when one of the two
            // disappears.
            slow->RightHand.RangeBulletVelocity.V = 3;
            auto &shooter = Put(EFraction::Player, {0, 0, -1}, slow), &target = Put(EFraction::Enemy, {0, 0, 6});
            Engage(shooter);
            ASSERT_TRUE(WaitUntil([&] { return shooter.GetStComponent(EHand::Right)->BulletsUsed > 0; }));
            Wait(0.7f);
            Look("bullet");
            // Without a bullet in flight the round would pass for nothing.
            ASSERT_GT(EffectsDb::Bullets()->ChildCount(), 0);
            (shooterGoes ? shooter : target).GetObject().DestroyNow();
            EXPECT_TRUE(WaitUntil([] { return EffectsDb::Bullets()->ChildCount() == 0; }, 15));
            (shooterGoes ? target : shooter).GetObject().DestroyNow();
        }
    }

    // Rounding leaves such a trace at the end of some flights.
    TEST_F(StBaseTest, ABulletEndsWithATraceOfItsRangeLeft)
    {
        auto slow = Shooter();
        slow->RightHand.RangeBulletVelocity.V = 3;
        auto& shooter = Put(EFraction::Player, {0, 0, -1}, slow);
        Put(EFraction::Enemy, {0, 0, 6});
        Engage(shooter);
        ASSERT_TRUE(WaitUntil([] { return EffectsDb::Bullets()->ChildCount() > 0; }));
        // The link turns empty when the bullet is destroyed, which is what the last line checks.
        const Link<BulletTargetV2> bullet = EffectsDb::Bullets()->GetComponentBelow<BulletTargetV2>();
        ASSERT_TRUE(bullet);
        // This is more than zero, so it still counts as range left, yet its square is already zero
        // as a float. The bullet has to end on such a remainder and not hang in the air.
        bullet->CurrentRange = 1e-24F;
        Wait(0.2F);
        EXPECT_FALSE(bullet);
    }

    TEST_F(StBaseTest, MobsOfEveryWayToFightCanHurt)
    {
        for (const auto type :
             {EMob::BugWarrior, EMob::BugShooter, EMob::BugMage, EMob::BugTank, EMob::EnemyFly, EMob::EnemySparg,
              EMob::DemonHenchman, EMob::AllyStalker, EMob::AllySharpshooter, EMob::AllyGrenadier, EMob::AllyChaplain,
              EMob::AllyDroidX1, EMob::AllyRover, EMob::BugBossRocketman, EMob::EnemySparg2, EMob::EnemyBossCthulhu,
              EMob::SpecTechnoMage})
        {
            SCOPED_TRACE(NameOf(type));
            auto& mob = PutMob(type, EFraction::Enemy, {});
            // Those who shoot get their target at 4.5. Those who strike get it at their own Size
            // plus 1, so that a large body doesn't stand inside its target and a small one can
            // still reach it.
            auto& target = Put(EFraction::Player, {0, 0, mob.IsRanged() ? 4.5f : mob.Size + 1}, Dummy());
            target.IsCanAttack = false;
            MakeSure(mob);
            Engage(mob);
            EXPECT_TRUE(WaitUntil([&] { return target.GetHealthCoef() < 1; }, 15));
            Look(NameOf(type));
            mob.GetObject().DestroyNow();
            target.GetObject().DestroyNow();
        }
    }

    TEST_F(StBaseTest, EveryArmedBuildingTurnsHitsAndRestsAfterTheKill)
    {
        int kinds = 0;
        for (const auto& [id, type] : BuildingTypeData::Buildings())
        {
            const auto profile = type->CombatProfile ? type->CombatProfile() : nullptr;
            // Buildings without a profile, without a ranged weapon or with a range of zero have
            // nothing to shoot with and are left out.
            if (!profile || !profile->IsRanged() || profile->RightHand.RangeAttackRange.V <= 0)
                continue;
            SCOPED_TRACE(NameOf(id));
            ++kinds;
            auto& turret = Put(EFraction::Player, {}, profile, EPersonRace::Turret);
            // Some buildings have a shot of their own. It is fitted to the weapon before
            // InitInstalledWeapon, so that the weapon is set up with it.
            if (const auto shot = WeaponShot::Of(id))
                shot->Fit(*turret.GetWeapon(EHand::Right));
            turret.InitInstalledWeapon();
            auto weak = Plain();
            // Durability is one and a half times the damage of a shot. With a damage of 100 the
            // target has 150: one plain hit leaves 50 and the second kills, so the turret has to
            // hit more than once.
            weak->Common.TotalDurability.V = profile->RightHand.RangeDamage.V * 1.5f;
            // The target stands 25 degrees to the side at 0.6 of the range, so the turret has to
            // turn first. With a range of 10 that is 6 away, at about X = 2.5 and Z = 5.4.
            const auto place =
                Quaternion::Euler({0, 25, 0}) * Vector3::Forward * (profile->RightHand.RangeAttackRange.V * 0.6f);
            const Link<Person> target = &Put(EFraction::Enemy, place, weak);
            MakeSure(turret);
            Engage(turret);

            // The body may already have been cleared away when the condition is looked at, so an
            // empty link counts as dead too.
            EXPECT_TRUE(WaitUntil([&] { return !target || target->IsDead(); }, 60));
            Wait(6);
            // Six seconds after the kill no bullet may be left, neither a late one nor one fired
            // at nobody.
            EXPECT_EQ(EffectsDb::Bullets()->ChildCount(), 0);
            turret.GetObject().DestroyNow();
            if (target)
                target->GetObject().DestroyNow();
        }
        // Guards the filter above: if it left out nearly everything, the loop would pass without
        // having tried the turrets.
        EXPECT_GT(kinds, 8);
    }

    TEST_F(StBaseTest, TheLaserFromOrbitFindsAnEnemyWhoComesLater)
    {
        auto& hero = *PutHero({0, 0, -20}).Person;
        MakeSure(hero);
        auto& laser = *PrefabExt::Instantiate<DamageLaserController>(EEnviroment::DamageLaser, EffectsDb::Bullets());
        laser.Caster = &hero;
        // The laser first runs for a while with no enemy about. It has to go on looking, and not
        // settle the question of its target once at the start.
        Wait(1.5f);
        auto& enemy = Put(EFraction::Enemy, {0, 0, 5}, Dummy());
        EXPECT_TRUE(WaitUntil([&] { return enemy.GetHealthCoef() < 1; }, 5));
        Look("laser");
    }
}
