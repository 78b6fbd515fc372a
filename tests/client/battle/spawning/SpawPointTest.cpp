/*
 * Drives SpawPointController by hand in small arenas and checks where its mobs and leaders appear,
 * which side they take, and when BossState becomes Killed. A test puts a point on a bare land,
 * sets what the point would know of that land (enemy group, champion, state), calls one of its
 * methods and lets some seconds or frames pass before it looks at the result. The point, its Terra
 * data and the living leader share the state under test, so a leader can be gone from the arena
 * while his land still counts him as Spawned. Some tests also set global pointers, which they
 * clear at their end.
 */
#include "client/battle/spawning/SpawPointController.h"

#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/buildings/BuildingList.h"
#include "client/battle/Arena.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/reverse/ReverseAttackActive.h"
#include "client/battle/spawning/SpawnSystem.h"
#include "client/core/server/RequestCounts.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/ui/UIController.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/TerrainDataDescription.h"
#include "platform/navigation/NavAgent.h"
#include "platform/navigation/Navigation.h"
#include "platform/world/meshes/MeshShape.h"

namespace Trelvane::Client
{
    class SpawPointTest : public Arena
    {
    protected:
        // Makes a land that holds nothing but its map column, and a point that refers to it. The
        // land object is switched off before its component is added, so the component sits on an
        // inactive object from the start. The point is an object of its own and stays active.
        // Enemy group, Init and leader are left to the test, because several tests depend on one
        // of them being absent at first.
        static SpawPointController& PutPoint(int column)
        {
            auto& land = Object::Create("land");
            land.SetActive(false);
            auto& terra = land.AddComponent<TerraDataBehaviour>();
            terra.Data = MakeRef<TerrainDataDescription>();
            terra.Data->X = column;
            auto& point = Object::Create("point").AddComponent<SpawPointController>();
            point.Terra = &terra;
            return point;
        }
    };

    // He could neither come out nor be reached, and his wave would never end.
    TEST_F(SpawPointTest, NobodyIsBornInsideACliff)
    {
        // The slab is 0.2 thick and its centre lies at -0.1, so its upper face is at height 0. It
        // reaches from -10 to 10 along X, and the mob below is asked for at X = 17.
        const MeshShape yard{.Size = {20, 0.2f, 20}, .Position = {0, -0.1f, 0}};
        const auto mesh = MakeRef<NavMesh>();
        // The bounds reach 30 to each side of the origin. The place at 17 is therefore inside the
        // area that was built, yet there is no ground under it.
        mesh->Build(std::vector<NavSource>{{MeshShape::Build({&yard, 1}), {}, 0}}, {{}, {60, 20, 60}});
        Navigation::Use(mesh);
        const auto& kind = *MobTypeList::Get().Bugs.Enemies.front();
        const auto* mob = PutPoint(0).InstantiateMob({17, 0, 0}, kind, 0); // seven metres from where one can walk
        Wait(2);
        // Both checks are needed: the agent has to stand on the mesh, and the body itself has to
        // have come back within the yard's edge at 10.
        EXPECT_TRUE(mob->Agent->IsOnMesh());
        EXPECT_LT(mob->GetTransform().Position().X, 10);
    }

    TEST_F(SpawPointTest, AChampionWhoHasFallenElsewhereIsNotMetAgain)
    {
        auto& land = Object::Create("land");
        land.SetActive(false);
        auto& terra = land.AddComponent<TerraDataBehaviour>();
        terra.Data = MakeRef<TerrainDataDescription>();
        terra.SetEnemyGroup(&MobTypeList::Get().Bugs);
        const auto* champion = &MobTypeList::GetMobType(EMob::BossBaron);
        // With NotSpawned or Spawned the champion is replaced and the state goes back to
        // NotSpawned, so the successor can still come. With Killed both stay as they are, since
        // the victory was won on this very land.
        for (const auto state : {EBossState::NotSpawned, EBossState::Spawned, EBossState::Killed})
        {
            auto& point = Object::Create("point").AddComponent<SpawPointController>();
            point.Terra = &terra;
            point.BossType = champion;
            point.BossState = state;
            point.ReplaceFallenChampion();
            const bool hasFallenHere = state == EBossState::Killed;
            EXPECT_EQ(point.BossType == champion, hasFallenHere);
            EXPECT_EQ(point.BossState, hasFallenHere ? EBossState::Killed : EBossState::NotSpawned);
        }
    }

    // Each kind lives once. While one wandered about elsewhere, no other land with his like could be cleared.
    TEST_F(SpawPointTest, ALeaderComesToTheLandThatWaitsForHimUnlessHeFights)
    {
        const auto& kind = MobTypeList::Get().Bugs.GetBoss(0);
        // Columns 0 and 3 give two separate lands, so that the same kind can be asked for by two
        // points.
        auto &home = PutPoint(0), &other = PutPoint(3);
        const auto there = ClientPositionExt::GetCentrPos(other.Terra->Data->GetPosition());
        home.SpawnBoss(kind, {});
        ASSERT_TRUE(home.Boss);
        Wait(FrameSeconds);
        // Half his health is taken so that what the first land remembers of him can be told from a
        // leader at full strength.
        home.Boss->Person->SetHealthCoef(0.5F);

        // The same call is made twice and only this flag differs. While it is set the second land
        // gets nobody and the first keeps its leader; once it is cleared he changes over.
        home.Boss->IsInBattleMode = true;
        other.SpawnBoss(kind, there);
        EXPECT_FALSE(other.Boss);
        home.Boss->IsInBattleMode = false;
        other.SpawnBoss(kind, there);
        EXPECT_TRUE(other.Boss);
        EXPECT_FALSE(home.Boss);
        EXPECT_EQ(home.BossState, EBossState::Spawned) << "it is still his land";
        // BossLife keeps the health he had when he was called away, here half of MaxBossLife,
        // although home.Boss is already empty.
        EXPECT_NEAR(home.BossLife / home.MaxBossLife, 0.5F, 0.01F);
    }

    // The land was empty from then on, and couldn't be won.
    TEST_F(SpawPointTest, ALeaderWhoHasStayedAbroadIsMetOnHisLandAgain)
    {
        const auto home = ClientPositionExt::GetCentrPos(MapPos(0, 0));
        // The hero must outlive both rounds, as the distances below are meant to be judged with
        // him present.
        PutHero(home + Vector3::Right * 3).Person->IsImmortal = true;
        for (const auto kind : {EMob::BossBaron, EMob::BugBossJagger})
        {
            SCOPED_TRACE(NameOf(kind));
            auto& point = PutPoint(0);
            point.Terra->SetEnemyGroup(&MobTypeList::Get().Bugs);
            point.Init(*point.Terra, 0, 100, 0, nullptr);
            point.SpawnBoss(MobTypeList::GetMobType(kind), home);
            ASSERT_TRUE(point.Boss);
            point.Boss->SetEnabled(false); // without a brain he stays where he is put
            Wait(FrameSeconds);
            // The leader is moved to the left while the hero stands 3 to the right of the centre,
            // so they are 17, 25 and 37 apart. Update1sec lets him be in the first two cases and
            // takes him away in the third.
            for (const float away : {14.0F, 22.0F, 34.0F}) // on his land, beside it, out of sight
            {
                point.Boss->GetTransform().SetPosition(home - Vector3::Right * away);
                point.Update1sec();
                Wait(FrameSeconds);
                EXPECT_EQ(!point.Boss, away > 30) << away;
            }
            // Taking him away is no victory: the state stays Spawned, which keeps the land waiting
            // for him.
            EXPECT_EQ(point.BossState, EBossState::Spawned);
        }
    }

    // Else he could not be fought, and his land never be taken.
    TEST_F(SpawPointTest, ALeaderWhosePlaceHasNoWayOutIsMetWhereTheHeroCanGo)
    {
        const auto home = ClientPositionExt::GetCentrPos(MapPos(0, 0));
        // Measured from the centre of the land, the large ground reaches from -12 to 0 along X and
        // the small one from 6 to 10. The gap of 6 between them cannot be walked. The hero stands
        // at -9 on the large one, and the leader is asked for at 8 on the small one.
        const std::array grounds{MeshShape{.Size = {12, 0.2F, 12}, .Position = home + Vector3{-6, -0.1F, 0}},
                                 MeshShape{.Size = {4, 0.2F, 4}, .Position = home + Vector3{8, -0.1F, 0}}};
        const auto mesh = MakeRef<NavMesh>();
        mesh->Build(std::vector<NavSource>{{MeshShape::Build(grounds), {}, 0}}, {home, {60, 20, 60}});
        Navigation::Use(mesh);
        PutHero(home - Vector3::Right * 9);
        for (const int column : {0, 1}) // his land, and the next one
        {
            auto& point = PutPoint(column);
            point.SpawnBoss(MobTypeList::GetMobType(EMob::BugBossJagger), home + Vector3::Right * 8);
            ASSERT_TRUE(point.Boss);
            // On column 0 the leader has to end up left of +1, which means on the hero's ground.
            // The point of column 1 leaves him on the small one, as the place isn't on its own
            // land.
            EXPECT_EQ(point.Boss->GetTransform().Position().X < home.X + 1, column == 0);
            // The next round asks for the same kind, so this one has to be gone first.
            point.Boss->GetObject().DestroyNow();
        }
    }

    // As a beast of prey he would kill the others, and leave.
    TEST_F(SpawPointTest, ALeaderFromNobodysLandAttacksWithHisBeetles)
    {
        auto& point = PutPoint(0);
        for (const bool isAttack : {false, true})
        {
            // The pointer alone decides the side: with a ReverseAttackActive he is an Enemy, with
            // null he is a Predator. The side is read two seconds after he has come.
            point.ReverseAttack = isAttack ? &point.GetObject().AddComponent<ReverseAttackActive>() : nullptr;
            point.SpawnBoss(MobTypeList::GetMobType(EMob::BugBossJagger), {});
            ASSERT_TRUE(point.Boss);
            Wait(2);
            EXPECT_EQ(point.Boss->Person->GetEFraction(), isAttack ? EFraction::Enemy : EFraction::Predator);
            point.Boss->GetObject().DestroyNow();
        }
    }

    // By his group the one is a bug, and the others are leaders.
    TEST_F(SpawPointTest, OnlyWhoLeadsTheLandEndsItsWaitForItsLeader)
    {
        AllowError(""); // there is no map
        Object::Create("Battles").AddComponent<SpawnSystem>();
        using Case = std::tuple<EMob, EFraction, bool>;
        // Neither the side nor the rank is enough. DemonBoss and EnemyBossFlea are on other sides
        // and leave the state at Spawned, and so does BugWarrior, who is an Enemy but no leader.
        // The two bosses on the Enemy side turn it to Killed.
        for (const auto& [kind, side, isLeader] : {Case{EMob::BugBossSpider, EFraction::Enemy, true},
                                                   {EMob::EnemyBossSharp, EFraction::Enemy, true},
                                                   {EMob::DemonBoss, EFraction::Demon, false},
                                                   {EMob::EnemyBossFlea, EFraction::Neutral, false},
                                                   {EMob::BugWarrior, EFraction::Enemy, false}})
        {
            // A fresh point for each case, so that a Killed from an earlier one isn't carried
            // over.
            auto& point = PutPoint(0);
            point.Terra->SetEnemyGroup(&MobTypeList::Get().Bugs);
            point.BossState = EBossState::Spawned;
            auto& mob = *point.InstantiateMob({4, 0, 0}, kind, 0);
            // The side is set after the birth and before the death, since the death is judged by
            // the side he has at that moment.
            mob.Person->SetFraction(side);
            Wait(FrameSeconds);
            mob.Person->Death(nullptr, false);
            EXPECT_EQ(point.BossState == EBossState::Killed, isLeader) << NameOf(kind);
        }
    }

    // The hero has been there before: the point was set up for the land's own creatures.
    TEST_F(SpawPointTest, AChampionFortifiesLandThatHeTakesUnderTheHerosEyes)
    {
        AllowError(""); // there is no map
        BaseBuildings buildings;
        BuildingList::I().Model = &buildings;
        auto& point = PutPoint(0);
        point.Terra->SetEnemyGroup(&MobTypeList::Get().Bugs);
        // Puts a champion on the land, tells the point, and gives it two frames to raise the flag.
        // It runs once before Init and once after it; only the second run may leave a flag.
        const auto take = [&]
        {
            point.Terra->Boss = MakeRef<TerraBoss>(EMob::BossBaron, MapPos(3, 0));
            point.FortifyForNewBoss();
            Wait(2 * FrameSeconds);
        };
        take();
        EXPECT_FALSE(point.BossFlag) << "it comes with the hero";
        // The champion is taken off again so that Init meets a land without one, as it was when
        // the hero first came.
        point.Terra->Boss = nullptr;
        point.Init(*point.Terra, 3, 100, 0, nullptr);
        take();
        ASSERT_TRUE(point.BossFlag);

        // The flag was raised for BossBaron, but by the time it falls the land names BossIroncon
        // with a Force of 0. No ChangeCurrency request may go out for it.
        point.Terra->Boss = MakeRef<TerraBoss>(EMob::BossIroncon, MapPos(4, 0));
        point.Terra->Boss->Force = 0; // who holds it without being worth anything
        point.BossFlag->Person->Death(nullptr, false);
        EXPECT_EQ(RequestCounts::Counts[OperationCode::ChangeCurrency].Sent, 0) << "it is no longer the Baron's";
        // The model is a local of this test, so the shared pointer is cleared before it goes out
        // of scope.
        BuildingList::I().Model = nullptr;
    }

    // While one of them lived no new wave came, and the land could not be taken.
    TEST_F(SpawPointTest, TheMenOfAFallenFlagFleeAlsoFromWhoLooksIntoHisMenu)
    {
        AllowError(""); // there is no map
        BaseBuildings buildings;
        BuildingList::I().Model = &buildings;
        UIController::Game3d = &Object::Create("World");
        auto& point = PutPoint(0);
        // The point hangs below the world object, so switching the world off halts the point as
        // well. That is how the open menu is imitated further down.
        point.GetObject().SetParent(UIController::Game3d);
        point.Terra->Data->TV = 1;
        point.Terra->SetEnemyGroup(&MobTypeList::Get().Bugs);
        auto& flag = *point.AddBossFlag(TerraBoss(EMob::BossBaron, MapPos(3, 0)));
        point.Mobs.emplace_back(point.InstantiateMob({4, 0, 0}, *MobTypeList::Get().Bugs.Enemies.front(), 0));
        Wait(FrameSeconds);
        flag.Person->Death(nullptr, false);
        Wait(3); // he is on his way

        UIController::Game3d->SetActive(false);
        Wait(10);
        // He has to be still there after ten seconds in the menu. Otherwise the empty list at the
        // end would not show that his flight goes on once the world is back.
        EXPECT_FALSE(point.LivingMobs().empty());
        UIController::Game3d->SetActive(true);
        EXPECT_TRUE(WaitUntil([&] { return point.LivingMobs().empty(); }));
        BuildingList::I().Model = nullptr;
    }
}
