/*
 * These tests run enemy and ally brains in a simulated arena and check where they come to stand,
 * whether they are in battle and which order they hold. A mob is cloned and initialised, then gets
 * an order through one of the SetMoveType calls, and then the clock is run until a condition holds
 * or a limit is reached. Where bait or a leader is needed, a passive dummy that cannot die takes
 * that part. Walking depends on the navigation mesh, so two tests swap in a small yard before they
 * put anybody on it.
 */
#include "client/battle/brains/EnemyProfile.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/battle/Arena.h"
#include "client/battle/spawning/SpawPointController.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/player/Player.h"
#include "common/player/heroes/Character.h"
#include "common/player/heroes/PlayerSkill.h"
#include "common/player/progress/League.h"
#include "common/player/progress/LeagueData.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/TerrainDataDescription.h"
#include "platform/navigation/NavAgent.h"
#include "platform/navigation/Navigation.h"
#include "platform/world/meshes/MeshShape.h"

namespace Trelvane::Client
{
    namespace
    {
        class EnemyProfileTest : public Arena
        {
        protected:
            // The clone is initialised with its mob type before it is handed out, so that a test
            // can give it an order at once. Tests that loop must destroy the mob at the end of a
            // pass, or it would still stand in the arena during the next one.
            EnemyProfile& Brain(EMob kind, EFraction side, Vector3 place)
            {
                auto& brain = *Clone(PrefabExt::GetPrefab(kind, 0), {.Position = place});
                brain.InitEnemy(MobTypeList::GetMobType(kind), 0, side);
                return brain;
            }

            // It is immortal so that a fight lasts as long as the test needs it, and it cannot
            // attack, so the mob being watched is not killed or hurt by it.
            Person& Dummy(EFraction side, Vector3 place)
            {
                auto& dummy = Put(side, place);
                dummy.IsImmortal = true;
                dummy.IsCanAttack = false;
                return dummy;
            }
        };
    }

    TEST_F(EnemyProfileTest, ABiterClosesInAndAShooterStaysAway)
    {
        auto& prey = Dummy(EFraction::Player, {});
        // The limits are exclusive: the biter has to stand between 0 and 3 from its prey, the
        // shooter between 3 and 9. Both begin 7 away, so the biter must walk before it can pass.
        for (const auto& [kind, nearest, farthest] : {std::tuple(EMob::BugWarrior, 0, 3), {EMob::BugShooter, 3, 9}})
        {
            SCOPED_TRACE(NameOf(kind));
            auto& mob = Brain(kind, EFraction::Enemy, {7, 0, 0});
            int attacks = 0;
            // The handler keeps a reference to a counter that lives for one pass. The mob
            // therefore has to be gone before the pass ends, which the DestroyNow at the bottom
            // sees to.
            mob.Person->OnAttackCalc.Add([&](auto&) { ++attacks; });
            mob.SetMoveTypeFreeMove();
            // Waiting for the second attack means that the distance is taken in a settled fight
            // and not during the approach.
            ASSERT_TRUE(WaitUntil([&] { return attacks > 1; }));
            EXPECT_GT(mob.Person->GetDistance(prey), nearest);
            EXPECT_LT(mob.Person->GetDistance(prey), farthest);
            mob.GetObject().DestroyNow();
        }
    }

    // Demons, lair bosses and champions rise with his level. In no league does a single blow of theirs end the game for
    // who wears plain gear.
    TEST_F(EnemyProfileTest, WhoGrowsWithTheHeroStaysWithinHisReach)
    {
        const auto hero = PutHero({0, 0, -30}).Character;
        for (int league = 0; league < 5; ++league)
        {
            hero->League = league;
            // The level is the one that the next league asks for, so the hero is compared at the
            // upper end of his league. The last pass, league 4, therefore reads the data of league
            // 5. League, level and skill are set before Update, and his life is read after it.
            hero->Level = LeagueData::GetLeague(league + 1).NeededLevel;
            Model().Player->Skill->Level = hero->Level;
            LeagueData::SetLeague(league);
            hero->Update();
            const float life = hero->CombatProfile->Common.TotalDurability.V;
            for (const auto kind : {EMob::DemonPolzun, EMob::BugBossSpider, EMob::BossBaron})
            {
                auto& foe = *Clone(PrefabExt::GetPrefab(kind, 0), {.Position = Vector3{20, 0, 0}});
                const auto& type = MobTypeList::GetMobType(kind);
                // The three kinds take three different ways of being initialised, and their damage
                // may be read only afterwards. Nobody has to strike here: the greater of the melee
                // and range damage of the right hand is compared with the hero's durability, and
                // must be strictly less.
                if (kind == EMob::DemonPolzun)
                    foe.InitDemon(type);
                else if (kind == EMob::BossBaron)
                    foe.InitBoss(type, TerraBoss(kind, MapPos()));
                else
                    foe.InitEnemy(type, 1, EFraction::Enemy);
                const auto& hand = foe.Person->CombatProfile->RightHand;
                EXPECT_LT(std::max(hand.MeleeDamage.V, hand.RangeDamage.V), life) << NameOf(kind) << " in " << league;
                foe.GetObject().DestroyNow();
            }
        }
    }

    TEST_F(EnemyProfileTest, OnHisWayHeFightsOnlyWhenHeMay)
    {
        Dummy(EFraction::Player, {0, 0, 2});
        const Vector3 goal{14, 0, 0};
        for (const bool mayFight : {false, true})
        {
            // The way leads from -6 to 14 along X and passes the dummy at a distance of 2. A mob
            // that may fight is held up there, some 14 short of the goal, while the other one must
            // come within 5 of it. That is why both checks can be written in terms of mayFight.
            auto& mob = Brain(EMob::BugWarrior, EFraction::Enemy, {-6, 0, 0});
            mayFight ? mob.SetMoveTypeToPoint(goal) : mob.SetMoveTypeToPointNoFight(goal);
            Wait(20);
            EXPECT_EQ(mob.Person->GetDistance(goal) < 5, !mayFight);
            EXPECT_EQ(mob.IsInBattleMode, mayFight);
            mob.GetObject().DestroyNow();
        }
    }

    TEST_F(EnemyProfileTest, WhoCanNotGetAtHisEnemyKeepsNoBattleOpen)
    {
        auto& prey = Dummy(EFraction::Player, {});
        auto& mob = Brain(EMob::BugWarrior, EFraction::Enemy, {5, 0, 0});
        // Being in battle mode and fighting are two states. Rooted 5 away from its prey, the mob
        // enters the first without the second, and the fight begins once it is free to move.
        mob.SetMoveTypeNotMove();
        ASSERT_TRUE(WaitUntil([&] { return mob.IsInBattleMode; }));
        EXPECT_FALSE(mob.IsFighting());
        mob.SetMoveTypeFreeMove();
        EXPECT_TRUE(WaitUntil([&] { return mob.IsFighting(); }));

        // From here on the prey is tied to a building, though it has not moved. The mob must give
        // up the fight within the limit of 15 and yet stay in battle mode, so the two flags part
        // again.
        auto& plant = prey.GetObject().AddComponent<BuildingFrontController>();
        plant.Building = MakeRef<Building>();
        plant.Building->Id = EBuilding::TerraZavod;
        prey.Building = &plant;
        EXPECT_TRUE(WaitUntil([&] { return !mob.IsFighting(); }, 15));
        EXPECT_TRUE(mob.IsInBattleMode);
    }

    // A blow goes by the middle.
    TEST_F(EnemyProfileTest, AStrikerGoesOnUntilHisBlowReachesABroadBody)
    {
        auto& prey = Dummy(EFraction::Player, {});
        // The body is stretched eightfold across the ground while Size is 1, so the two disagree.
        // A striker who halted at the edge of the body could stay out of reach of its middle, and
        // then no attack would ever be counted.
        prey.GetTransform().SetScale({8, 1, 8});
        prey.Size = 1;
        auto& mob = Brain(EMob::BugWarrior, EFraction::Enemy, {9, 0, 0});
        mob.SetMoveTypeFreeMove();
        int attacks = 0;
        mob.Person->OnAttackCalc.Add([&](auto&) { ++attacks; });
        EXPECT_TRUE(WaitUntil([&] { return attacks > 0; }));
    }

    TEST_F(EnemyProfileTest, AGuardGoesHomeWhenHisEnemyIsGone)
    {
        const auto home = ClientPositionExt::GetCentrPos(MapPos(1, 1));
        auto& intruder = Dummy(EFraction::Player, home + Vector3{8, 0, 0});
        auto& guard = Brain(EMob::BugWarrior, EFraction::Enemy, home);
        guard.SetMoveTypeWarpToBase(home, MapPos(1, 1));
        // The guard must first be more than 5.2 from home and later less than 5. The gap between
        // the two limits makes sure that he has really gone out and come back.
        ASSERT_TRUE(WaitUntil([&] { return guard.Person->GetDistance(home) > 5.2f; }));
        Wait(2 * EnemyProfile::MinMoveTime); // he fights, and his last order grows old
        intruder.GetObject().DestroyNow();
        EXPECT_TRUE(WaitUntil([&] { return guard.Person->GetDistance(home) < 5 && !guard.IsInBattleMode; }));
    }

    TEST_F(EnemyProfileTest, AFollowerKeepsUpAndIsGivenUpFarBehind)
    {
        const auto start = ClientPositionExt::GetCentrPos(MapPos(1, 1));
        auto& leader = Dummy(EFraction::Player, start);
        // The leader is later moved by setting its transform, so its own agent is switched off and
        // has no say in where it stands.
        leader.Agent->SetEnabled(false);
        auto& ally = Brain(EMob::AllyKnecht, EFraction::Player, start - Vector3{12, 0, 0});
        bool isLost = false;
        ally.OnFakeKill = [&](EnemyProfile&) { isLost = true; };
        ally.SetMoveTypeMoveToOwner(&leader.GetTransform());
        EXPECT_TRUE(WaitUntil([&] { return ally.Person->GetDistance(leader) < 5; }));
        // Starting 12 behind must not count as lost. Without this check a follower who is given up
        // at once would also pass the last line, where the leader has jumped 40 ahead.
        EXPECT_FALSE(isLost);
        leader.GetTransform().SetPosition(start + Vector3{40, 0, 0});
        EXPECT_TRUE(WaitUntil([&] { return isLost; }, 3));
    }

    // Off the ground he obeyed no order, and kept an attack open to its end.
    TEST_F(EnemyProfileTest, AnEnemyWhoWasPushedIntoARockComesOutOfIt)
    {
        // The yard is 20 wide around the origin, so one can walk from -10 to 10. The mob starts at
        // 8, and a push to the right carries it over the edge. The mesh has to be in use before
        // the mob is put there.
        const MeshShape yard{.Size = {20, 0.2F, 20}, .Position = {0, -0.1F, 0}};
        const auto mesh = MakeRef<NavMesh>();
        mesh->Build(std::vector<NavSource>{{MeshShape::Build({&yard, 1}), {}, 0}}, {{}, {60, 20, 60}});
        Navigation::Use(mesh);
        auto& mob = Brain(EMob::BugWarrior, EFraction::Enemy, {8, 0, 0});
        mob.SetMoveTypeToPoint({-5, 0, 0});
        Wait(0.2F);
        mob.Person->DoImpact(Vector3::Right, 5);
        Wait(1);
        // If the push had left him on the mesh, the rest would prove nothing, hence the assert.
        // His order, to go to -5, was given before the push and is not repeated, so he must return
        // and still follow it.
        ASSERT_FALSE(mob.Agent->IsOnMesh());
        EXPECT_EQ(mob.Agent->Velocity(), Vector3());
        EXPECT_TRUE(WaitUntil([&] { return mob.Person->Position().X < 0; }));
    }

    TEST_F(EnemyProfileTest, TheRaidShieldSendsAnAttackerToWhereHeHasComeFrom)
    {
        auto& land = Object::Create("land");
        land.SetActive(false);
        auto& terra = land.AddComponent<TerraDataBehaviour>();
        // The description keeps its default position, and this is the land the raider has come
        // from: it is found through his spawn point and its terra. His base lies at (2, 0), so a
        // new base point on the land shows that he was sent away.
        terra.Data = MakeRef<TerrainDataDescription>();
        auto& origin = Object::Create("point").AddComponent<SpawPointController>();
        origin.Terra = &terra;
        const auto base = ClientPositionExt::GetCentrPos(MapPos(2, 0));
        auto& raider = Brain(EMob::BugWarrior, EFraction::Enemy, base);
        raider.SpawnPoint = &origin;
        raider.SetMoveTypeToPoint(base);
        Wait(FrameSeconds);
        PersonList::I().ThrowBack(4);
        EXPECT_EQ(raider.MoveType, EMoveType::ToPointNoFight);
        EXPECT_TRUE(ClientPositionExt::IsOnLand(terra.Data->GetPosition(), raider.BasePoint));
        // The shield was told to throw back for 4 seconds. At 4.2 the raider must have his
        // fighting order again.
        Wait(4.2F);
        EXPECT_EQ(raider.MoveType, EMoveType::ToPoint);
    }

    TEST_F(EnemyProfileTest, WhoFollowsSomebodyComesOutOfTheBuildingInWhichHeHasBegun)
    {
        const MeshShape yard{.Size = {20, 0.2F, 20}, .Position = {0, -0.1F, 0}};
        const auto mesh = MakeRef<NavMesh>();
        mesh->Build(std::vector<NavSource>{{MeshShape::Build({&yard, 1}), {}, 0}}, {{}, {60, 20, 60}});
        Navigation::Use(mesh);
        auto& leader = Dummy(EFraction::Player, {});
        auto& ally = Brain(EMob::AllyKnecht, EFraction::Player, {14, 0, 0}); // where one cannot walk
        ally.SetMoveTypeMoveToOwner(&leader.GetTransform());
        auto& market = Object::Create("Market");
        market.AddComponent<BuildingFrontController>();
        // He too begins off the yard, but what he follows carries a building controller, and so he
        // must stay where he is. His place is checked after the ally has arrived, which gives him
        // just as much time to leave it.
        auto& trader = Brain(EMob::Marketer, EFraction::Player, {0, 0, 14});
        trader.SetMoveTypeMoveToOwner(&market.GetTransform());
        EXPECT_TRUE(WaitUntil([&] { return ally.Person->GetDistance(leader) < 5; }));
        EXPECT_FALSE(trader.Agent->IsOnMesh()) << "he has left his stall";
    }
}
