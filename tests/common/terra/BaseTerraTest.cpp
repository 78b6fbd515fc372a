/*
 * Drives a whole battle map through joining, capture, bosses, destruction and travel as BSON.
 * Tests draw a small map, act on it through BaseTerra and then look at the cells, the players'
 * counters, the buildings and the bosses, which have to change together. Owners are plain strings:
 * a player's id, a boss's name, or empty for nobody.
 */
#include "common/terra/BaseTerra.h"

#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/bonuses/EBonus.h"
#include "common/protocol/Serialization.h"
#include "common/protocol/requests/DestroyRequest.h"
#include "common/protocol/requests/TerraChangeCommand.h"
#include "common/quests/goals/AchiverTargets.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/TerraChanges.h"
#include "common/terra/TestMap.h"

namespace Trelvane::Common
{
    namespace
    {
        // A boss owns land under the name of his mob, so this string serves both as the owner of a
        // cell and as the key for GetBoss.
        const std::string Cyborg = NameOf(EMob::BossCyborg);

        Player MakePlayer(const std::string& id)
        {
            Player player;
            player._id = id;
            return player;
        }

        // The cell is used without a check, so ask only for places where the map has land.
        std::string Owner(const BaseTerra& map, int x, int y)
        {
            return map.Map.GetTerra(MapPos(x, y))->Owner;
        }
    }

    // ---- joining ----

    TEST(BaseTerraTest, FirstPlayerTakesTheMiddle)
    {
        const auto map = MakeMap({"...", ".S.", "..."});
        // MakeMap has already seated Ann and Bob, so the list is emptied to let Ann join as the
        // first player.
        map->Players.clear();
        map->State = EMapState::Init;
        auto player = MakePlayer(Ann);
        const auto holding = map->InitNewTerra(player);
        ASSERT_TRUE(holding);
        EXPECT_EQ(map->State, EMapState::Battle);
        EXPECT_EQ(map->OwnerId, Ann);
        EXPECT_EQ(Owner(*map, 1, 1), Ann);
        EXPECT_EQ((*holding)->Counters.TerraCount, 1);
        EXPECT_EQ((*holding)->Allies.Limit, 5);
        EXPECT_TRUE(map->Buildings.IsTerraProtectedFromDestroy(MapPos(1, 1)));
        EXPECT_EQ(map->GetAddPlayer(player), *holding);
    }

    TEST(BaseTerraTest, LaterPlayersFindAFreeStartOrLeaveNoTrace)
    {
        const auto map = MakeMap({"S..", ".A.", "..."});
        map->State = EMapState::Battle;
        // Only the list is emptied: the middle cell still names Ann as its owner, which leaves (0,
        // 0) as the start for Bob.
        map->Players.clear();
        auto bob = MakePlayer(Bob);
        ASSERT_TRUE(map->InitNewTerra(bob));
        EXPECT_EQ(Owner(*map, 0, 0), Bob);

        auto late = MakePlayer(std::string(32, 'c'));
        late.Bonuses.ActiveBonuses.push_back({EBonus::B01GapResistance, 5});
        // Bob now holds the one start, so this join fails. A refusal must leave the list of
        // players and the newcomer's active bonus as they were.
        const auto refused = map->InitNewTerra(late);
        EXPECT_EQ(refused.Error(), "No free terras");
        EXPECT_EQ(map->Players.size(), 1);
        EXPECT_EQ(late.Bonuses.ActiveBonuses.size(), 1);
    }

    TEST(BaseTerraTest, TravelsWhole)
    {
        const auto map = MakeMap({"A ", "C."});
        map->SetBoss(EMob::BossCyborg, MapPos(0, 1));
        // The flag stands at 0, 0, so it guards Ann's cell from capture; that guard has to work on
        // the copy too.
        map->Buildings.Add(MakeBuilding(EBuilding::Flag));
        const auto copy = Serialization::FromBsonA<BaseTerra>(Serialization::ToBsonA(*map));
        ASSERT_TRUE(copy) << copy.Error();
        EXPECT_EQ(copy->Map.GetTerraOrNull(1, 0), nullptr);
        EXPECT_EQ(Owner(*copy, 0, 1), Cyborg);
        EXPECT_EQ(copy->GetBoss(Cyborg)->Terra, MapPos(0, 1));
        EXPECT_TRUE(copy->Buildings.IsTerraProtectedFromCapture(MapPos()));
        EXPECT_EQ(copy->GetPlayer(MapPos())->_id, Ann);
    }

    TEST(BaseTerraTest, ChangesFromADeviceAreBounded)
    {
        const auto map = MakeMap({"A."});
        TerraChangeCommand command;
        command.Path = "3,0";
        command.Change = MakeRef<ChangedTerraNode>(ETerraNodeChange::Del);
        command.Destroy = MakeRef<DestroyRequest>();
        command.Destroy->Size = 1e9F;
        command.Terra = MapPos(7, 7);
        // Cell (7, 7) lies outside this map of two cells, so the first command must do no harm.
        // The second hits a real cell, and its huge size may raise the counter to 52 at most.
        map->OnChange(command);
        command.Terra = MapPos(0, 0);
        map->OnChange(command);
        EXPECT_EQ(map->Map.GetTerra(MapPos())->Crashed, 1);
        EXPECT_LE(map->GetPlayer(Ann)->Counters.Destroy, 52);
    }

    // ---- capture ----

    TEST(BaseTerraTest, LandChangesHandsWithItsBuildings)
    {
        const auto map = MakeMap({"AB", "C."});
        map->Buildings.Add(MakeBuilding(EBuilding::DTurret));
        auto player = MakePlayer(Bob);
        const auto cell = map->Map.GetTerra(MapPos());
        EXPECT_TRUE(map->CaptureTerra(cell, Bob, player));
        // The cell is Bob's by now, so a repeat changes nothing; otherwise the counters checked
        // below would move twice.
        EXPECT_FALSE(map->CaptureTerra(cell, Bob, player));
        EXPECT_EQ(map->Buildings.Buildings[0]->Owner, Bob);
        EXPECT_EQ(map->GetPlayer(Ann)->Counters.TerraCount, 0);
        EXPECT_EQ(map->GetPlayer(Bob)->Counters.TerraCount, 2);
        EXPECT_EQ(map->GetPlayer(Bob)->Counters.TerrasToDestroy, 1);

        EXPECT_FALSE(map->CaptureTerra(cell, std::string(32, 'x'), player)); // not on this map
        EXPECT_EQ(cell->Owner, Bob);
        // An empty owner sets the land free: Bob's count falls from 2 to 1, and the turret on it
        // loses its owner as well.
        EXPECT_TRUE(map->CaptureTerra(cell, "", player));
        EXPECT_EQ(map->GetPlayer(Bob)->Counters.TerraCount, 1);
        EXPECT_FALSE(map->Buildings.Buildings[0]->IsBelongsToAnyPlayer());
    }

    TEST(BaseTerraTest, BossSpreadsToSilverFirst)
    {
        const auto map = MakeMap({".....", "..C..", "A...."});
        map->Location = ELocation::T4Boss; // bosses get no stronger than 3
        const auto boss = map->SetBoss(EMob::BossCyborg, MapPos(1, 1));
        // The boss at (1, 1) has free land on other sides, yet takes the silver cell at (2, 1)
        // first, which brings TargetMain to 10.
        EXPECT_EQ(map->CaptureTerra(boss), map->Map.GetTerra(MapPos(2, 1)));
        EXPECT_EQ(boss->TargetMain, 10);
        // Ann's cell leaves 14 of the 15 for him, so twenty more calls are enough to reach the
        // limit on his land, and the rest must do nothing.
        for (int i = 0; i < 20; ++i)
            map->CaptureTerra(boss);
        EXPECT_EQ(map->Map.GetTerras(Cyborg).size(), TerraBoss::MaxBossTerraCount);
        EXPECT_EQ(boss->Force, 3);
        EXPECT_EQ(Owner(*map, 0, 2), Ann);
        // This was his only silver cell, so losing it takes back the 10 of TargetMain and one step
        // of Force.
        map->LoseTerra(Cyborg, *map->Map.GetTerra(MapPos(2, 1)));
        EXPECT_EQ(boss->TargetMain, 0);
        EXPECT_EQ(boss->Force, 2);
    }

    TEST(BaseTerraTest, BossWithoutLandLeaves)
    {
        const auto map = MakeMap({".."});
        const auto boss = map->SetBoss(EMob::BossCyborg, MapPos());
        // Freeing the cell directly bypasses LoseTerra, so the boss stays listed without land
        // until his next capture finds that out.
        map->Map.GetTerra(MapPos())->UnsetOwner();
        // The argument comes from the very list that this call empties.
        EXPECT_EQ(map->CaptureTerra(map->Bosses[0]), nullptr);
        EXPECT_TRUE(map->Bosses.empty());
    }

    TEST(BaseTerraTest, BossesComeUntilTheLeagueHasNoMore)
    {
        const auto map = MakeMap({"CM.", "CCC"});
        BaseMap::Cell cell;
        // The map has five silver cells and four bosses come, so a cell is left for the failing
        // call below, which must also reset the output cell to null.
        for (int i = 0; i < 4; ++i)
            ASSERT_TRUE(map->AddBossToRandomSilver(cell)) << i;
        EXPECT_EQ(cell->Owner, map->Bosses.back()->GetIdOwner());
        EXPECT_EQ(map->AddBossToRandomSilver(cell), nullptr); // a cell is free, no boss is
        EXPECT_EQ(cell, nullptr);
    }

    // ---- destruction ----

    TEST(BaseTerraTest, CreditDestroysOneOfSeveralFreeNeighbours)
    {
        auto map = MakeMap({"A.", "B."});
        map->GetPlayer(Ann)->Counters.TerrasToDestroy = 3;
        EXPECT_EQ(map->TryDestroyTerra(), nullptr); // the only free one stays

        map = MakeMap({".A9", "..."});
        const auto ann = map->GetPlayer(Ann);
        ann->Counters.TerrasToDestroy = 3;
        EXPECT_EQ(map->TryDestroyTerra(1), nullptr);
        // Cells are 30 units wide, so x = 60 puts the shrine on the filler at (2, 0).
        map->Buildings.Add(MakeBuilding(EBuilding::Shrine1, "", 60));
        EXPECT_EQ(map->TryDestroyTerra(), nullptr); // the filler goes first, but something stands on it
        map->Buildings.Destroy(map->Buildings.Buildings[0]);
        // With the shrine gone the filler is removed, leaving a hole in the map, and the whole
        // credit of 3 is spent on that one cell.
        EXPECT_EQ(map->TryDestroyTerra()->GetPosition(), MapPos(2, 0));
        EXPECT_EQ(map->Map.GetTerraOrNull(2, 0), nullptr);
        EXPECT_EQ(ann->Counters.TerrasToDestroy, 0);
    }

    TEST(BaseTerraTest, QueuedCellsGoFirstAndCostNobody)
    {
        const auto map = MakeMap({"A..", "..."});
        map->GetPlayer(Ann)->Counters.TerrasToDestroy = 3;
        // The first place is off the map and has to be skipped without stopping the queue.
        map->TerrasForDestroy = {MapPos(9, 9), MapPos(2, 1)};
        EXPECT_EQ(map->TryDestroyTerra()->GetPosition(), MapPos(2, 1));
        EXPECT_EQ(map->GetPlayer(Ann)->Counters.TerrasToDestroy, 3);
    }

    TEST(BaseTerraTest, OnlyFreeLandCanBeDestroyed)
    {
        const auto map = MakeMap({"A.9C"});
        std::string can;
        map->Map.ForAllTerras([&](const auto& terra) { can += map->CanBeDestroyed(terra) ? '1' : '0'; });
        // Signs follow the row: Ann's land no, free land and filler yes, castle no, even though
        // nobody owns it.
        EXPECT_EQ(can, "0110");
    }
}
