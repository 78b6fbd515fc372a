#include "common/terra/BaseTerra.h"

#include "common/player/EBonus.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/protocol/DestroyRequest.h"
#include "common/protocol/Serialization.h"
#include "common/protocol/TerraChangeCommand.h"
#include "common/quests/AchiverTargets.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/TerraChanges.h"
#include "common/terra/TestMap.h"

namespace Trelvane::Common
{
    namespace
    {
        const std::string Cyborg = NameOf(EMob::BossCyborg);

        Player MakePlayer(const std::string& id)
        {
            Player player;
            player._id = id;
            return player;
        }

        std::string Owner(const BaseTerra& map, int x, int y)
        {
            return map.Map.GetTerra(MapPos(x, y))->Owner;
        }
    }

    // ---- joining ----

    TEST(BaseTerraTest, ChangesFromADeviceAreBounded)
    {
        const auto map = MakeMap({"A."});
        TerraChangeCommand command;
        command.Path = "3,0";
        command.Change = MakeRef<ChangedTerraNode>(ETerraNodeChange::Del);
        command.Destroy = MakeRef<DestroyRequest>();
        command.Destroy->Size = 1e9F;
        command.Terra = MapPos(7, 7);
        map->OnChange(command);
        command.Terra = MapPos(0, 0);
        map->OnChange(command);
        EXPECT_EQ(map->Map.GetTerra(MapPos())->Crashed, 1);
        EXPECT_LE(map->GetPlayer(Ann)->Counters.Destroy, 52);
    }

    // ---- capture ----

    TEST(BaseTerraTest, BossWithoutLandLeaves)
    {
        const auto map = MakeMap({".."});
        const auto boss = map->SetBoss(EMob::BossCyborg, MapPos());
        map->Map.GetTerra(MapPos())->UnsetOwner();
        EXPECT_EQ(map->CaptureTerra(map->Bosses[0]), nullptr);
        EXPECT_TRUE(map->Bosses.empty());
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
        map->Buildings.Add(MakeBuilding(EBuilding::Shrine1, "", 60));
        EXPECT_EQ(map->TryDestroyTerra(), nullptr); // the filler goes first, but something stands on it
        map->Buildings.Destroy(map->Buildings.Buildings[0]);
        EXPECT_EQ(map->TryDestroyTerra()->GetPosition(), MapPos(2, 0));
        EXPECT_EQ(map->Map.GetTerraOrNull(2, 0), nullptr);
        EXPECT_EQ(ann->Counters.TerrasToDestroy, 0);
    }

    TEST(BaseTerraTest, QueuedCellsGoFirstAndCostNobody)
    {
        const auto map = MakeMap({"A..", "..."});
        map->GetPlayer(Ann)->Counters.TerrasToDestroy = 3;
        map->TerrasForDestroy = {MapPos(9, 9), MapPos(2, 1)};
        EXPECT_EQ(map->TryDestroyTerra()->GetPosition(), MapPos(2, 1));
        EXPECT_EQ(map->GetPlayer(Ann)->Counters.TerrasToDestroy, 3);
    }

    TEST(BaseTerraTest, OnlyFreeLandCanBeDestroyed)
    {
        const auto map = MakeMap({"A.9C"});
        std::string can;
        map->Map.ForAllTerras([&](const auto& terra) { can += map->CanBeDestroyed(terra) ? '1' : '0'; });
        EXPECT_EQ(can, "0110");
    }
}
