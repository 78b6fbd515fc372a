/*
 * Plays short scenes with the hero: he is sent somewhere, shut in, thrown, hidden in his capsule,
 * switched off with the world, or set to fight with what he wears. A typical test puts him on the
 * land, gives an order through SetMovementTarget or the detector, and lets frames run until his
 * place, his move state or an enemy's health tells the result. Where a test builds a mesh, it is
 * in use before he is put on it. The hero, the model and the options are reached through shared
 * objects, so tests that put down a new hero in each round destroy the old one first.
 */
#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/battle/Arena.h"
#include "client/battle/allies/QuestPersonControlSystem.h"
#include "client/battle/allies/QuestPersonProfile.h"
#include "client/battle/bonuses/ArtBonusesSystem.h"
#include "client/battle/hero/DetectorPlayer.h"
#include "client/battle/hits/CombatLogic2.h"
#include "client/battle/hits/WeaponParameters.h"
#include "client/battle/turrets/StBase.h"
#include "client/battle/units/HeroHealth.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/ui/UIController.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/equipment/modules/BaseModuleTypes.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/player/bonuses/ArtBonusData.h"
#include "common/player/heroes/Character.h"
#include "common/player/heroes/PlayerSkill.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "platform/animation/Animator.h"
#include "platform/navigation/NavAgent.h"
#include "platform/navigation/NavObstacle.h"
#include "platform/navigation/Navigation.h"
#include "platform/sound/SoundListener.h"
#include "platform/world/Silhouette.h"
#include "platform/world/meshes/MeshShape.h"

namespace Trelvane::Client
{
    struct PlayerOriginalTest : Arena
    {
        // On level ground, in the middle.
        void PutCapsule()
        {
            const MeshShape land{.Size = {60, 0.2F, 60}, .Position = {0, -0.1F, 0}};
            const auto mesh = MakeRef<NavMesh>();
            mesh->Build(std::vector<NavSource>{{MeshShape::Build({&land, 1}), {}, 0}}, {{}, {70, 20, 70}});
            Navigation::Use(mesh);
            auto& capsule = Object::Create("capsule").AddComponent<BuildingFrontController>();
            // The obstacle takes 4 by 4 out of the mesh around the origin. Later tests use this:
            // if Navigation::Nearest finds nothing within 0.5 of the origin, the capsule is
            // closed.
            capsule.GetObject().AddComponent<NavObstacle>().Size = {4, 3, 4};
            // The landing has to be there before the next step can tie the capsule to it as its
            // view.
            Model().GetBuildings()->Landing = MakeRef<Building>();
            BuildingExt::SetView(*Model().Landing(), &capsule);
        }
    };

    TEST_F(PlayerOriginalTest, TheHeroIsDressedWalksWhereHeIsSentAndIsHeardFromThere)
    {
        auto& hero = PutHero({0, 0, -1});
        auto& unit = *hero.Person;
        ASSERT_TRUE(unit.CurArmor);
        ASSERT_TRUE(unit.GetWeapon(EHand::Right));
        EXPECT_EQ(unit.GetObject().Name, "MainPlayer");
        EXPECT_EQ(PlayerLinks::PlayerPerson, &unit);
        EXPECT_EQ(&SoundListener::I->GetObject(), &unit.GetObject());

        const Vector3 goal{0, 0, 5};
        hero.SetMovementTarget(goal, EMoveState::ToClick);
        Wait(1);
        const auto* thigh = unit.GetObject().FindBelow("LeftUpperLeg");
        const auto before = thigh->GetTransform().LocalRotation();
        Wait(0.15f);
        // The same thigh is measured twice, 0.15 seconds apart. A hero who slid along without his
        // walking animation would pass the check of the goal below but not this one.
        EXPECT_GT(Quaternion::Angle(before, thigh->GetTransform().LocalRotation()), 3) << "his legs stand still";
        Look("hero-walks");

        // No means that the order is over, not that he has arrived: in the closed court of the
        // next test he ends in the same state. That is why the place is checked as well.
        ASSERT_TRUE(WaitUntil([&] { return hero.MoveState == EMoveState::No; }));
        EXPECT_LT(Vector3::Distance(PlayerLinks::PlayerPosition, goal), 0.7f);
    }

    // As when a building lands before the last gap between rocks. A court in which he can walk about is none.
    TEST_F(PlayerOriginalTest, HeLeavesAGapThatHasClosedAroundHimButNoCourt)
    {
        constexpr float thick = 1, high = 4;
        for (const float half : {2.0F, 9.0F})
        {
            SCOPED_TRACE(half);
            // The walls stand at a distance of half on four sides, and the extra thickness closes
            // the corners. With half 2 the side is 5 and he has 3 by 3 to stand in; with half 9
            // the side is 19 and he has 17 by 17.
            const float side = 2 * half + thick;
            const std::vector<MeshShape> land{{.Size = {50, 0.2F, 50}, .Position = {0, -0.1F, 0}},
                                              {.Size = {side, high, thick}, .Position = {0, high / 2, half}},
                                              {.Size = {side, high, thick}, .Position = {0, high / 2, -half}},
                                              {.Size = {thick, high, side}, .Position = {half, high / 2, 0}},
                                              {.Size = {thick, high, side}, .Position = {-half, high / 2, 0}}};
            const auto mesh = MakeRef<NavMesh>();
            mesh->Build(std::vector<NavSource>{{MeshShape::Build(land), {}, 0}}, {{}, {60, 20, 60}});
            Navigation::Use(mesh);
            auto& hero = PutHero({});
            // The goal lies outside the walls in both rounds, as the larger court ends at 9.5.
            const Vector3 goal{0, 0, 15};
            hero.SetMovementTarget(goal, EMoveState::ToClick);
            ASSERT_TRUE(WaitUntil([&] { return hero.MoveState == EMoveState::No; }, 20));
            const bool isThere = Vector3::Distance(PlayerLinks::PlayerPosition, goal) < 1;
            // The 5 only tells the two rounds apart, 2 for the gap and 9 for the court. It isn't
            // the size at which the game draws its line.
            EXPECT_EQ(isThere, half < 5);
            hero.GetObject().DestroyNow();
        }
    }

    TEST_F(PlayerOriginalTest, FriendsWhoStandInANarrowWayLetHimThrough)
    {
        // The blocks reach to X 1 and -1 and from Z 3 to 7, which leaves a lane 2 wide. The
        // friends at -0.3 and 0.3 fill its middle.
        const std::vector<MeshShape> land{{.Size = {50, 0.2F, 50}, .Position = {0, -0.1F, 0}},
                                          {.Size = {10, 4, 4}, .Position = {6, 2, 5}},
                                          {.Size = {10, 4, 4}, .Position = {-6, 2, 5}}};
        const auto mesh = MakeRef<NavMesh>();
        mesh->Build(std::vector<NavSource>{{MeshShape::Build(land), {}, 0}}, {{}, {60, 20, 60}});
        Navigation::Use(mesh);
        auto& hero = PutHero({});
        for (const float side : {-0.3F, 0.3F})
            Put(EFraction::Player, {side, 0, 5}).IsCanAttack = false;
        const Vector3 goal{0, 0, 12};
        hero.SetMovementTarget(goal, EMoveState::ToClick);
        ASSERT_TRUE(WaitUntil([&] { return hero.MoveState == EMoveState::No; }, 15));
        EXPECT_LT(Vector3::Distance(PlayerLinks::PlayerPosition, goal), 1);
    }

    // He makes way for citizens, so those who go the other way would take him along.
    TEST_F(PlayerOriginalTest, CitizensWhoComeTowardsHimDoNotCarryHimBack)
    {
        // Here the lane is as narrow but runs from Z -3 to 13, so he starts inside it and meets
        // the citizens where nobody can step far aside.
        const std::vector<MeshShape> land{{.Size = {50, 0.2F, 50}, .Position = {0, -0.1F, 0}},
                                          {.Size = {10, 4, 16}, .Position = {6, 2, 5}},
                                          {.Size = {10, 4, 16}, .Position = {-6, 2, 5}}};
        const auto mesh = MakeRef<NavMesh>();
        mesh->Build(std::vector<NavSource>{{MeshShape::Build(land), {}, 0}}, {{}, {60, 20, 60}});
        Navigation::Use(mesh);
        auto& hero = PutHero({0, 0, -1});
        for (const auto place :
             {Vector3{-0.35F, 0, 4}, Vector3{0.35F, 0, 4}, Vector3{-0.35F, 0, 5.5F}, Vector3{0.35F, 0, 5.5F}})
        {
            auto& citizen = Object::Create("citizen");
            citizen.GetTransform().SetPosition(place);
            auto& agent = citizen.AddComponent<NavAgent>();
            agent.Speed = 1;
            // Their goal is far behind him, so all four walk against him in two rows.
            agent.SetDestination({0, 0, -20});
        }
        const Vector3 goal{0, 0, 16};
        hero.SetMovementTarget(goal, EMoveState::ToClick);
        // He has 17 units to go, from -1 to 16. Nine seconds leave little time for being pushed
        // back and starting again.
        ASSERT_TRUE(WaitUntil([&] { return hero.MoveState == EMoveState::No; }, 9));
        EXPECT_LT(Vector3::Distance(PlayerLinks::PlayerPosition, goal), 1);
    }

    // Off the ground he would hang until his next order, and there may be no way back.
    TEST_F(PlayerOriginalTest, ABlowThrowsHimNoFartherThanTheEdge)
    {
        const MeshShape yard{.Size = {20, 0.2F, 20}, .Position = {0, -0.1F, 0}};
        const auto mesh = MakeRef<NavMesh>();
        mesh->Build(std::vector<NavSource>{{MeshShape::Build({&yard, 1}), {}, 0}}, {{}, {60, 20, 60}});
        Navigation::Use(mesh);
        auto& hero = PutHero({7, 0, 0});
        // The yard ends at X 10. A throw of 6 from 7 would end at 13, beyond the edge.
        hero.Person->DoImpact(Vector3::Right, 6);
        Wait(1);
        // More than 9 shows that the blow did carry him towards the edge and wasn't simply
        // dropped.
        EXPECT_GT(hero.Person->Position().X, 9);
        EXPECT_TRUE(hero.Agent->IsOnMesh());
    }

    // He is dressed meanwhile, and an option may change.
    TEST_F(PlayerOriginalTest, NothingShowsHimBeforeHisCapsuleOpens)
    {
        auto& hero = PutHero({});
        const auto isSeen = [&] { return hero.Person->GetComponent<Silhouette>()->Color.A > 0; };
        ASSERT_TRUE(isSeen());
        // The capsule has not opened yet when the first check comes a second later; the last one
        // gives it 3 more seconds.
        hero.RunOutFromCapsule(2);
        Wait(1);
        // Asks for the outline in the middle of the wait. It must not bring his colour back early.
        hero.Person->Outline();
        EXPECT_FALSE(isSeen());
        EXPECT_TRUE(WaitUntil(isSeen, 3));
    }

    // It switches the world off.
    TEST_F(PlayerOriginalTest, AfterAPageHeGoesOnWhereHeWasSent)
    {
        const Vector3 goal{0, 0, 6};
        auto& hero = PutHero({});
        // Sends him off, lets him walk for half a second and switches him off on the way. The
        // caller gets him back inactive and can change things before it switches him on.
        const auto openPage = [&]
        {
            hero.SetMovementTarget(goal, EMoveState::ToClick);
            Wait(0.5F);
            hero.SetActive(false);
            Wait(1);
        };
        openPage();
        hero.SetActive(true);
        EXPECT_TRUE(WaitUntil([&] { return Vector3::Distance(hero.Person->Position(), goal) < 1; }, 5));

        openPage();
        // He is moved while he is switched off, so the order from before the page must be
        // forgotten and not taken up again from the new place.
        hero.ResetPlayerPosition({});
        hero.SetActive(true);
        Wait(1);
        EXPECT_LT(Vector3::Distance(hero.Person->Position(), {}), 1) << "who was put elsewhere stays there";

        // The flag is set while the page opens, so he counts as steered by hand, and it is cleared
        // before he comes back. Neither the key nor the old goal may move him then.
        CameraSystem::IsJoisticMove = true;
        openPage();
        CameraSystem::IsJoisticMove = false;
        // Taken while he is off, so it is the place where the page stopped him.
        const auto place = hero.Person->Position();
        hero.SetActive(true);
        Wait(1);
        EXPECT_LT(Vector3::Distance(hero.Person->Position(), place), 0.5F) << "the key was let go";
    }

    // As when a building lands on him.
    TEST_F(PlayerOriginalTest, WhoIsPutAsideGoesOnWithHisChase)
    {
        auto& hero = PutHero({});
        auto& prey = Put(EFraction::Enemy, {0, 0, 22});
        prey.IsCanAttack = false;
        hero.Detector->SetMainTarget(&prey, true);
        hero.SetMovementTarget(prey.Position(), EMoveState::ToDoubleTarget);
        Wait(0.5F);
        // In the test above a reset ended a walk to a place. Here he is active and has a target,
        // and the chase must outlive the reset.
        hero.ResetPlayerPosition({2, 0, 2});
        EXPECT_TRUE(WaitUntil([&] { return hero.Person->GetDistance(prey) < 3; }, 10));
    }

    // He neither goes on with his chase nor stays in the capsule.
    TEST_F(PlayerOriginalTest, WhomATeleportModuleSavesComesOutOfHisCapsule)
    {
        PutCapsule();
        auto& hero = PutHero({15, 0, 0});
        auto& gear = *Model().Character->Equipment;
        gear.Armor->ArmorParts.front()->Modules = {
            BaseModuleTypes::Type(EModuleType::Teleporter)->ToModule(ERarety::Legend, 100)};
        // The module was put straight into the armour, so what the gear has worked out before must
        // be thrown away.
        gear.ClearCache();
        // The blow of 1000 is there to set off the module and must not kill him.
        hero.Person->IsImmortal = true;
        // The prey is 7 farther from the capsule than he is. If he took up the chase again he
        // would end near X 22 and not at the way out.
        auto& prey = Put(EFraction::Enemy, {22, 0, 0});
        hero.Detector->SetMainTarget(&prey, true);
        hero.SetMovementTarget(prey.Position(), EMoveState::ToDoubleTarget);
        CombatLogic2::DirectDamage(*hero.Person, &prey, 1000, EArmorPart::Chest, HitIconInfoE::No);
        // Read without a frame in between: the blow itself must put him into the capsule.
        EXPECT_TRUE(hero.IsInCapsule);
        const auto isOut = [&]
        { return Vector3::Distance(hero.Person->Position(), PlayerOriginal::WayOutOfCapsule) < 1; };
        EXPECT_TRUE(WaitUntil(isOut, 5));
        EXPECT_FALSE(hero.IsInCapsule);
    }

    // The shortest way to what lies behind it leads through it while it is open.
    TEST_F(PlayerOriginalTest, TheCapsuleClosesBehindWhoGoesBackThroughIt)
    {
        const Vector3 goal{0, 0, -6};
        PutCapsule();
        // At X 1 this ally is within the capsule's 4 by 4. As he is inactive, he must not keep it
        // open.
        Put(EFraction::Player, {1, 0, 0}).SetActive(false); // an ally who was sent away after a fight
        auto& hero = PutHero({});
        // Three waits, so that the order to turn back reaches him at different points of his way
        // out.
        for (const float wait : {0.8F, 1.1F, 1.4F})
        {
            SCOPED_TRACE(wait);
            // The same hero is used in each round, so he is put back into the middle first.
            hero.ResetPlayerPosition({});
            hero.RunOutFromCapsule(0);
            Wait(wait);
            hero.SetMovementTarget(goal, EMoveState::ToClick);
            ASSERT_TRUE(WaitUntil([&] { return Vector3::Distance(hero.Person->Position(), goal) < 1; }, 10));
            // Nothing to stand on near the origin means that the obstacle is back and the capsule
            // has closed behind him.
            EXPECT_TRUE(WaitUntil([] { return !Navigation::Nearest({}, 0.5F); }, 1));
        }
    }

    TEST_F(PlayerOriginalTest, WhomABlowStopsInTheDoorOfHisCapsuleIsSentOut)
    {
        PutCapsule();
        auto& hero = PutHero({});
        hero.RunOutFromCapsule(0);
        Wait(0.5F);
        // Halts him on his way out, as a blow would. The test never lets him go again, so the game
        // itself has to get him out.
        hero.Agent->IsStopped = true;
        EXPECT_TRUE(WaitUntil([&] { return !hero.IsInCapsule; }, 5));
    }

    // It opens a frame after he has turned to the door, or later.
    TEST_F(PlayerOriginalTest, AnOrderThatComesWhileHisCapsuleOpensCounts)
    {
        const Vector3 goal{0, 0, -6};
        PutCapsule();
        auto& hero = PutHero({});
        hero.RunOutFromCapsule(0);
        Wait(2 * FrameSeconds);
        // Makes sure that the order really comes while the capsule is still closed; otherwise the
        // test would miss the moment that it is about.
        ASSERT_FALSE(Navigation::Nearest({}, 0.5F));
        hero.SetMovementTarget(goal, EMoveState::ToClick);
        EXPECT_TRUE(WaitUntil([&] { return Vector3::Distance(hero.Person->Position(), goal) < 1; }, 5));
    }

    TEST_F(PlayerOriginalTest, AQuestPersonLeavesTheCapsuleAfterAPage)
    {
        PutCapsule();
        auto& world = Object::Create("World");
        UIController::Game3d = &world;
        // The capsule, the rock and the hero all hang below the world, so they go off and come
        // back together with it.
        BuildingExt::GetView(*Model().Landing())->GetObject().SetParent(&world);
        auto& rock = Object::Create("rock", &world);
        rock.GetTransform().SetPosition({20, 0, 0});
        rock.AddComponent<NavObstacle>();
        PutHero({0, 0, 12}).GetObject().SetParent(&world);
        const auto* captain = QuestPersonControlSystem::I().SpawnQuestPerson(EMob::Capitan);
        ASSERT_TRUE(captain);
        Wait(1);
        // The world goes off a second after the captain has appeared and stays off for 5, so his
        // leaving may be interrupted.
        world.SetActive(false);
        Wait(5);
        world.SetActive(true);
        // Measured on the ground from the middle of the capsule. Its corners are about 2.8 away,
        // so more than 4 is clearly outside.
        EXPECT_TRUE(WaitUntil([&] { return captain->GetTransform().Position().XZ().Length() > 4; }, 4));
    }

    TEST_F(PlayerOriginalTest, HeKillsAMobWithEveryKindOfWeapon)
    {
        PlayerOptions::I().AutoRun = PlayerOptions::I().AutoTarget = true; // a shotgun pushes it out of range
        for (const auto* type : BaseWeaponTypes::WeaponsList())
        {
            if (type->IsShield())
                continue;
            SCOPED_TRACE(type->Name);
            auto& hero = PutHero({}, type->Id);
            auto weak = Plain();
            weak->Common.TotalDurability.V = 60;
            // A link, because the mob may be gone while the test still asks for it. Below, an
            // empty link counts as a kill.
            const Link<Person> mob =
                &Put(EFraction::Enemy, {0, 0, type->AttackType == EAttackType::Melee ? 1.5f : 3.6f}, weak);
            MakeSure(*hero.Person);

            // The first wound and the kill have limits of their own, so a failure tells a weapon
            // that never strikes from one that is too slow.
            EXPECT_TRUE(WaitUntil([&] { return mob->GetHealthCoef() < 1; }, 10));
            EXPECT_TRUE(WaitUntil([&] { return !mob || mob->IsDead(); }, 90));
            hero.GetObject().DestroyNow();
            if (mob)
                mob->GetObject().DestroyNow();
        }
    }

    TEST_F(PlayerOriginalTest, TheSwarmGivesItsHeroAShareOfTheBloodThatItDraws)
    {
        constexpr float health = 1e4f;
        auto& unit = *PutHero({}, EWeapon::Swarm).Person;
        auto& body = unit.CombatProfile->Common;
        // At a fifth of his health he has room to gain; near the full mark a part of the blood
        // could be lost.
        unit.SetHealthCoef(0.2f);
        // His own recovery is off and the mob can't strike, so the change in his health comes from
        // the weapon alone.
        unit.CombatProfile->Recover = ERecover::No;
        auto tough = Plain();
        tough->Common.TotalDurability.V = health;
        auto& mob = Put(EFraction::Enemy, {0, 0, 3.6f}, tough);
        mob.IsCanAttack = false;
        MakeSure(unit);
        const float before = body.TotalDurability.GetValue();
        ASSERT_TRUE(WaitUntil([&] { return mob.GetCurrentHealth() < health - 10; }));
        // What he gained is divided by what the mob lost. If the mob lost 20, he must have gained
        // about 3, between 2.8 and 3.2.
        EXPECT_NEAR((body.TotalDurability.GetValue() - before) / (health - mob.GetCurrentHealth()), 0.15f, 0.01f);
    }

    TEST_F(PlayerOriginalTest, AnAbilityOfAWornWeaponWorksFromItsUnblockingOn)
    {
        for (const auto kind : {EWeapon::SonicSword, EWeapon::Gladiator})
        {
            SCOPED_TRACE(NameOf(kind));
            auto& hero = PutHero({}, kind);
            auto& gear = *Model().Character->Equipment;
            gear.RightWeapon->NewId();        // he puts on another one first
            const auto bring = [&](int level) // a new record of the same weapon, as the server sends it
            {
                const auto weapon = MakeRef<BaseWeapon>(*gear.RightWeapon);
                weapon->Ability = MakeRef<EquipmentSpecAttack>(EBuff::DisableStun);
                // The level decides whether the ability works: at 0 it is still blocked, at 11 it
                // is open.
                weapon->Ability->X = level;
                gear.RightWeapon = weapon;
                // The cache is cleared before the model hears of the change, so whoever asks for
                // the gear in answer to it finds the new record.
                gear.ClearCache();
                Model().OnUpdateEquipment();
            };
            auto tough = Plain();
            tough->Common.TotalDurability.V = 1e6f;
            auto& mob = Put(EFraction::Enemy, {0, 0, 1.5f}, tough);
            mob.IsCanAttack = false;
            MakeSure(*hero.Person);
            const auto isStunned = [&] { return mob.IsBlocked(); };
            bring(0);
            // Waits for a stun that must not come.
            EXPECT_FALSE(WaitUntil(isStunned, 10));
            // He must have struck in the meantime, else the missing stun would prove nothing.
            ASSERT_LT(mob.GetHealthCoef(), 1);
            bring(11);
            EXPECT_TRUE(WaitUntil(isStunned));
            hero.GetObject().DestroyNow();
            mob.GetObject().DestroyNow();
        }
    }

    // The next offer comes before the last one has ended.
    TEST_F(PlayerOriginalTest, AnArtefactThatHasGrownWorksWithItsNewStrengthInBothHands)
    {
        auto& unit = *PutHero({}, EWeapon::Gladiator, EWeapon::Gladiator).Person;
        // The strength goes up and then down, so neither a sum nor the highest value so far would
        // pass. After the second step the factor must hold 3 times the percentage, not 1 + 3 = 4
        // times.
        for (const int strength : {1, 3, 2})
        {
            ArtBonusesSystem::I().SetBonus(EBonus::UOvercharger, strength);
            const float factor =
                1 + static_cast<float>(strength * ArtBonusData::GetArtBonusProcent(EBonus::UOvercharger)) / 100;
            for (const auto hand : {EHand::Right, EHand::Left})
                EXPECT_FLOAT_EQ(unit.GetHand(hand).RangeHolder.Coef, factor);
        }
        // The bonus system is shared, so the bonus is taken back here, and the coefficient must
        // return to exactly 1.
        ArtBonusesSystem::I().SetBonus(EBonus::UOvercharger, 0);
        EXPECT_EQ(unit.GetHand(EHand::Left).RangeHolder.Coef, 1);
    }

    TEST_F(PlayerOriginalTest, TheAutopilotTakesHimToAFarEnemyOnlyWhenItIsOn)
    {
        auto& hero = PutHero({});
        const Link<Person> mob = &Put(EFraction::Enemy, {0, 0, 25});
        MakeSure(*hero.Person);
        Wait(8);
        // The enemy is 25 away and alive, yet for 8 seconds he has to stay where he was put.
        EXPECT_LT(hero.Person->Position().Z, 0.1f);

        PlayerOptions::I().AutoRun = PlayerOptions::I().AutoTarget = true;
        EXPECT_TRUE(WaitUntil([&] { return !mob || mob->IsDead(); }, 60));
    }

    TEST_F(PlayerOriginalTest, AnEnemyWhoStaysOutOfSightKeepsNoBattleOpen)
    {
        auto& hero = PutHero({});
        auto& mob = Put(EFraction::Enemy, {0, 0, 8});
        ASSERT_TRUE(WaitUntil([] { return PlayerLinks::IsBattleActive; }));

        const auto cliff = Templates::Parse(R"(
    Cliff  Layer = 12
        + Transform  Position = (0, 0, 5)  Scale = (40, 10, 1)
        + BoxCollider
    )",
                                            "Cliff");
        ASSERT_TRUE(cliff);
        // The wall is 40 wide and stands at Z 5, between the hero at 0 and the enemy at 8, so from
        // here on neither sees the other.
        auto* stone = Clone(cliff->get());
        Wait(2);
        EXPECT_TRUE(PlayerLinks::IsBattleActive) << "he may come back at once";
        // The battle must outlast the first 2 seconds behind the wall but end within the next 10.
        ASSERT_TRUE(WaitUntil([] { return !PlayerLinks::IsBattleActive; }, 10));
        EXPECT_EQ(hero.Detector->MainTarget(), nullptr);

        stone->DestroyNow();
        ASSERT_TRUE(WaitUntil([] { return PlayerLinks::IsBattleActive; }));
        // The enemy was only dropped, not ruled out: once the wall is gone he is the target again.
        EXPECT_EQ(hero.Detector->MainTarget(), &mob);
    }
}
