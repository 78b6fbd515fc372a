/*
 * Checks what happens to a unit in the arena apart from its weapons: death, energies, stuns,
 * disguise, change of side, sight and posture. Units are put in place, one event is caused by a
 * direct call, and the result is read after some time from the unit, the shared PersonList or the
 * figure's joints and materials. Death is the common thread of the first half: an ordinary unit is
 * removed after its death, while the hero's object stays so that he can respawn. Links are used
 * where a unit may disappear during the test.
 */
#include "client/battle/Arena.h"
#include "client/battle/hero/AngleDetector.h"
#include "client/battle/hits/CombatLogic2.h"
#include "client/battle/hits/PlayerDeath.h"
#include "client/battle/hits/WeaponParameters.h"
#include "client/battle/units/EnemyHealthController.h"
#include "client/battle/units/PersonList.h"
#include "client/battle/units/TargetsList.h"
#include "client/battle/units/looks/Aiming.h"
#include "client/battle/units/params/ParamDesc.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/looks/MeshHolder.h"
#include "common/equipment/combat/PersonEnergy.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "platform/animation/Animator.h"
#include "platform/animation/Joints.h"
#include "platform/drawing/Material.h"
#include "platform/physics/Collider.h"
#include "platform/scenes/Scenes.h"
#include "platform/world/MeshRenderer.h"

namespace Trelvane::Client
{
    struct PersonTest : Arena
    {
    };

    TEST_F(PersonTest, AUnitDiesOnceAndLeavesEveryList)
    {
        auto& killer = Put(EFraction::Player, {});
        const Link<Person> victim = &Put(EFraction::Enemy, {0, 0, 5}, Plain(), EPersonRace::Humanoid);
        Engage(killer);
        // The victim has to be the killer's main target before he dies. Otherwise the empty target
        // list further down would show nothing.
        ASSERT_TRUE(WaitUntil([&] { return killer.TargetsList->MainPerson() == victim.Get(); }));
        int deaths = 0, kills = 0;
        victim->OnDie.Add([&](Person&, Person*) { ++deaths; });
        killer.OnKill.Add([&](Person&, Person&) { ++kills; });

        // The second blow falls on somebody already dead, and so does the stun after it. Neither
        // may report another death or kill, nor keep the body from being cleared away.
        for (int blow = 0; blow < 2; ++blow)
            CombatLogic2::DirectDamage(*victim, &killer, 1000, EArmorPart::Chest, HitIconInfoE::No);
        victim->Stun(0.1f);
        Wait(1);

        EXPECT_TRUE(victim->IsDead());
        EXPECT_EQ(deaths, 1);
        EXPECT_EQ(kills, 1);
        EXPECT_TRUE(PersonList::I().Enemies().empty());
        EXPECT_FALSE(killer.TargetsList->MainPerson());
        // The body stays for the time of its death animation. After that the object is destroyed
        // and the link is empty.
        Wait(Person::AnimateDeathTime);
        EXPECT_FALSE(victim);
    }

    TEST_F(PersonTest, TheHeroLiesDeadWhateverHisFigureIsToldUntilHeRespawns)
    {
        auto& hero = *PutHero({}).Person;
        const auto headHeight = [&] { return hero.GetObject().FindBelow("Head")->GetTransform().Position().Y; };
        const float standing = headHeight();

        // A trigger is still waiting when he dies. It must not lift him up again, and neither may
        // those set later while he lies there.
        hero.CurAnimator->SetTrigger("Move");
        hero.Death(nullptr, false);
        Wait(2);
        // Lying is told by the head: it has to be below half the height it had when he stood.
        EXPECT_LT(headHeight(), standing / 2);
        for (const auto* trigger : {"Idle", "Move"})
        {
            hero.CurAnimator->SetTrigger(trigger);
            Wait(1);
            EXPECT_LT(headHeight(), standing / 2) << trigger;
        }
        Look("hero-dead");

        hero.Respawn(false);
        Wait(3);
        EXPECT_GT(headHeight(), standing * 0.8f);
        EXPECT_EQ(hero.GetHealthCoef(), 1);
    }

    TEST_F(PersonTest, AnEnergyThatStaysEmptyKills)
    {
        for (const bool isHero : {false, true})
        {
            auto profile = Plain();
            // Each energy gets a stock of 100, so that the enemy has something to lose and doesn't
            // die before the draining begins.
            profile->Common.VitalityEnergy.V = profile->Common.FuryEnergy.V = profile->Common.MoraleEnergy.V = 100;
            const Link<Person> unit = isHero ? PutHero({}).Person.Get() : &Put(EFraction::Enemy, {0, 0, 40}, profile);
            Wait(2);
            ASSERT_FALSE(unit->IsDead());
            EXPECT_TRUE(WaitUntil(
                [&]
                {
                    // Drained anew at each look, since one blow could be made good by recovery and
                    // the unit dies only if the energy stays empty. The loss is given as a
                    // negative number.
                    unit->DamageVitality(-1000);
                    return unit->IsDead();
                },
                60))
                << isHero;
            Wait(Person::AnimateDeathTime + 1);
            // The hero's object is kept for his respawn, but the other unit is gone once its death
            // animation has run.
            EXPECT_EQ(static_cast<bool>(unit), isHero);
        }
    }

    TEST_F(PersonTest, WhoDiesOfADrainedEnergyDissolvesForGood)
    {
        // Tells how much of a body is still to be seen, from 1 for whole to 0 for gone, by the
        // place of _Progress between _Gone and _Whole. With _Gone at 0.2, _Whole at 1.2 and
        // _Progress at 0.7 it is 0.5. A material without _Gone cannot dissolve and counts as
        // whole.
        const auto partOf = [](const MeshHolder& body)
        {
            const auto& look = *body.GetComponentBelow<MeshRenderer>()->Materials.front();
            const float gone = look.GetFloat("_Gone"), whole = look.GetFloat("_Whole");
            return look.Has("_Gone") ? Clamp01((look.GetFloat("_Progress") - gone) / (whole - gone)) : 1;
        };
        // Looks at the body twice a second. What is left may stay or shrink but not grow, or the
        // dead would reappear, and at the last look less than a tenth may remain.
        const auto watch = [&](const MeshHolder& body, int halfSeconds)
        {
            float left = 1;
            for (int i = 0; i < halfSeconds; ++i)
            {
                EXPECT_LE(partOf(body), left) << i;
                left = partOf(body);
                Wait(0.5F);
            }
            EXPECT_LT(left, 0.1F);
        };

        for (const auto type : {EEnergy::Fire, EEnergy::Ice, EEnergy::Electro})
        {
            SCOPED_TRACE(NameOf(type));
            auto& enemy = Put(EFraction::Enemy, {});
            enemy.Death(enemy.GetEnergy(type));
            const auto& body = *enemy.GetComponent<MeshHolder>();
            // He has to start out whole, so that what is watched next is a gradual end and not a
            // sudden one.
            EXPECT_GT(partOf(body), 0.9F);
            // Nineteen looks take 9.5 seconds. The body is still there for the last of them, and
            // the extra second comes after it.
            watch(body, 19);
            Wait(1);
        }

        auto& hero = *PutHero({}).Person;
        hero.Death(*hero.Vitality);
        Wait(1.1F); // he still stands for a second
        // The hero's dissolving body belongs to PlayerDeath and not to his own object, so it is
        // looked up in the scene. It is watched for 2.5 seconds, much less than an enemy's.
        watch(*Scenes::FindComponent<PlayerDeath>()->GetComponentBelow<MeshHolder>(), 5);
    }

    TEST_F(PersonTest, WhoseFuryWasEmptiedIsSavedByTheEndOfTheBattle)
    {
        auto& hero = *PutHero({}).Person;
        PlayerLinks::BattleStart();
        // Damage of the Fire kind empties Fury. From then on it is marked as IsSubZero, and the
        // end of the battle has to clear both the mark and its Timer.
        hero.DamageEnergy(EEnergy::Fire, -100);
        ASSERT_TRUE(hero.Fury->IsSubZero);
        Wait(1);
        PlayerLinks::BattleFinish();
        EXPECT_FALSE(hero.Fury->IsSubZero);
        EXPECT_EQ(hero.Fury->Timer, 0);
    }

    TEST_F(PersonTest, OverlappingStunsEndWithTheLast)
    {
        auto& unit = Put(EFraction::Enemy, {0, 0, 2}, Plain(), EPersonRace::Humanoid);
        unit.Stun(3);
        // The second stun is shorter and would end after 1 second. At 2 seconds the first still
        // holds, and at 3.2 both are over and the unit may attack again.
        unit.Stun(1);
        Wait(2);
        Look("stunned");
        EXPECT_TRUE(unit.IsStun());
        Wait(1.2f);
        EXPECT_FALSE(unit.IsStun());
        EXPECT_TRUE(unit.IsCanAttack);
    }

    TEST_F(PersonTest, AHeroWhoChangesHisWeaponInDisguiseLooksLikeHimselfAfterIt)
    {
        auto& hero = *PutHero({}, EWeapon::Goliath).Person;
        // Collects the materials of the figure but leaves out whatever hangs below a weapon, since
        // the weapon is exchanged in between and would make the lists differ.
        const auto looks = [&]
        {
            std::vector<std::vector<Ref<Material>>> all;
            for (const auto* part : hero.GetArmorRoot()->GetComponentsBelow<MeshRenderer>())
                if (!part->GetComponentAbove<WeaponParameters>())
                    all.push_back(part->Materials);
            return all;
        };
        const auto own = looks();
        const auto disguise = MakeRef<Material>(MakeRef<Shader>("Disguise", ""));
        ASSERT_FALSE(own.empty());
        for (const auto weapon : {EWeapon::SonicDagger, EWeapon::Goliath})
        {
            hero.SetMaterial(disguise);
            EXPECT_NE(looks(), own);
            hero.EquipWeapon(BaseWeaponTypes::Type(weapon)->ToWeapon(ERarety::Regular, 100), EHand::Right);
            // The dagger's round takes the disguise off after the change. The other puts it on a
            // second time, and this must not make the hero take the disguise for his own look.
            weapon == EWeapon::Goliath ? hero.SetMaterial(disguise) : hero.ResetMaterial();
        }
        hero.ResetMaterial();
        EXPECT_EQ(looks(), own);
    }

    TEST_F(PersonTest, AUnitThatChangesSidesIsOnOneOnly)
    {
        auto& ours = Put(EFraction::Player, {});
        auto& turncoat = Put(EFraction::Enemy, {0, 0, 5});
        ASSERT_EQ(PersonList::I().GetEnemies(ours).size(), 1u);
        ours.SetIsShowHealth(EShowHealth::ShowAlwase);
        // The colour of a bar has to follow a change of side even if the bar was made for the old
        // one, so both bars are shown before SetFraction.
        turncoat.SetIsShowHealth(EShowHealth::ShowAlwase); // his bar is there before he changes
        turncoat.SetFraction(EFraction::Player);
        // He has to be gone from the one list and present in the other, where the two of them make
        // 2.
        EXPECT_TRUE(PersonList::I().GetEnemies(ours).empty());
        EXPECT_EQ(PersonList::I().Allies().size(), 2u);
        Wait(6);
        EXPECT_EQ(turncoat.GetHealthView()->Health->Color, ours.GetHealthView()->Health->Color);
    }

    TEST_F(PersonTest, ASectorNoticesWhoComesAndGoes)
    {
        auto& owner = Put(EFraction::Player, {});
        auto& sector = Object::Create("Sight", &owner.GetObject()).AddComponent<AngleDetector>();
        sector.SelfRoot = &owner.GetTransform();
        sector.GetTransform().SetLocalPosition({});
        // The radius is 8 and the angle of 90 is the full width, 45 to each side. The first enemy
        // is 5.8 away at 31 degrees and counts. The second is near enough but at 63 degrees, the
        // third is straight ahead but 10 away. The friend at 3 lies inside and is still left out.
        sector.Init(8, 90, AllowTargetTypeE::Mobs);
        auto& ahead = Put(EFraction::Enemy, {3, 0, 5});
        Put(EFraction::Enemy, {6, 0, 3});  // beside it
        Put(EFraction::Enemy, {0, 0, 10}); // beyond it
        Put(EFraction::Player, {0, 0, 3});
        Wait(0.2f);
        Look("Sector");
        ASSERT_EQ(sector.Targets.size(), 1u);
        EXPECT_EQ(sector.Targets[0].Get(), &ahead.GetObject());

        const Object* left = nullptr;
        sector.OnDetectorLeave.Add([&](bool, Collider& other) { left = &other.GetObject(); });
        // Nobody moves but the owner. Turning him round carries the sector away from the enemy,
        // and this has to be reported like a departure.
        owner.GetTransform().SetAngles({0, 180, 0});
        Wait(0.2f);
        EXPECT_EQ(left, &ahead.GetObject());
        EXPECT_TRUE(sector.Targets.empty());
    }

    TEST_F(PersonTest, WhoeverCarriesALongWeaponReachesForItWithTheOtherHand)
    {
        std::vector<Person*> bearers;
        for (const auto mob : {EMob::AllyStalker, EMob::AllySapper, EMob::AllyHalberd, EMob::AllyDevastator})
        {
            // The number of bearers so far gives the place, so they stand at 0, 1.5, 3 and 4.5
            // along Z and don't overlap.
            auto& bearer = PutMob(mob, EFraction::Player, {0, 0, 1.5f * static_cast<float>(bearers.size())});
            bearer.GetTransform().SetAngles({0, 120, 0});
            bearers.push_back(&bearer);
        }
        Wait(1);
        Look("OtherHand");
        for (auto* bearer : bearers)
        {
            const auto& figure = bearer->GetObject();
            const auto& joints = *figure.GetComponentBelow<Joints>(true);
            // Directions from the shoulder are compared, not the distance of hand and handle. An
            // arm too short to reach the handle passes if it points there.
            const auto shoulder = joints.Find(EJoint::LeftUpperArm)->GetTransform().Position();
            const auto arm = joints.Find(EJoint::LeftHand)->GetTransform().Position() - shoulder;
            const auto way =
                figure.GetComponentBelow<xWeaponIK>(true)->LeftHandle->GetTransform().Position() - shoulder;
            // A product of 0.95 allows an angle of about 18 degrees between the arm and the way to
            // the handle.
            EXPECT_GT(Vector3::Dot(arm.Unit(), way.Unit()), 0.95f) << figure.Name;
        }
    }

    TEST_F(PersonTest, EveryShownParameterHasANameAndOneRow)
    {
        for (const auto& row : ParamDesc::AllSimpleParamDesc())
        {
            // The address is compared, not the content. If two rows had the same Type, Find could
            // return only one of them and the other would fail here.
            EXPECT_EQ(ParamDesc::Find(row.Type), &row) << NameOf(row.Type);
            EXPECT_GT(row.Name().size(), 4u) << NameOf(row.Type);
        }
    }
}
