/*
 * Checks how a map finds cells by position, by owner and by distance from a player's land. The
 * maps are drawn as text, and results are compared as "x-y" strings or as the very cell the map
 * holds.
 */
#include "common/terra/BaseMap.h"

#include "common/terra/TestMap.h"

namespace Trelvane::Common
{
    namespace
    {
        std::vector<std::string> Places(const BaseMap::Cells& cells)
        {
            std::vector<std::string> places;
            for (const auto& cell : cells)
                places.push_back(cell->StringCoordinates());
            return places;
        }

        const auto Any = [](const TerrainDataDescription&) { return true; };
    }

    TEST(BaseMapTest, GivesNothingOutsideAndWhereNothingIs)
    {
        auto map = MakeMap({". .", "..."})->Map;
        EXPECT_EQ(map.GetTerraOrNull(-1, 0), nullptr);
        EXPECT_EQ(map.GetTerraOrNull(3, 0), nullptr);
        EXPECT_EQ(map.GetTerraOrNull(1, 0), nullptr);
        EXPECT_TRUE(map.GetTerraOrNull(2, 1));
        // Only the declared width changes here; the columns stay three, so a lookup that trusted
        // Width would read past them.
        map.Width = 100; // a received map may lie about its size
        EXPECT_EQ(map.GetTerraOrNull(50, 0), nullptr);
    }

    TEST(BaseMapTest, FindsTheLandAroundAPlayer)
    {
        const auto map = MakeMap({"A..", "AB.", "..."})->Map;
        // Bob's cell counts along with the free ones, but (1, 2) is missing because it touches
        // Ann's land only at a corner.
        EXPECT_EQ(Places(map.GetEnemyTerrasNearPlayer(Ann)), (std::vector<std::string>{"1-0", "0-2", "1-1"}));
        // Free cells come column by column, so 1-2 stands before 2-0.
        EXPECT_EQ(Places(map.GetFreeTerras()), (std::vector<std::string>{"0-2", "1-0", "1-2", "2-0", "2-1", "2-2"}));
        const auto ofBob = [](const auto& terra) { return terra.Owner == Bob; };
        EXPECT_EQ(map.GetEnemyTerraNearPlayer(Ann, ofBob), map.GetTerra(MapPos(1, 1)));
        EXPECT_EQ(map.GetEnemyTerraNearPlayer(Ann, [](const auto& terra) { return terra.X == 2; }), nullptr);
    }

    TEST(BaseMapTest, DistanceIsASquareWithoutItsCorners)
    {
        const auto map = MakeMap({"...", "...", "..A"})->Map;
        const auto only = [](int x, int y)
        { return [x, y](const auto& terra) { return terra.X == x && terra.Y == y; }; };
        // From Ann's (2, 2), the cell (0, 0) is two away on both axes and is left out, while (0,
        // 1) is two and one away and is found.
        EXPECT_EQ(map.GetEnemyTerraNearPlayer(Ann, 2, only(0, 0)), nullptr);
        EXPECT_TRUE(map.GetEnemyTerraNearPlayer(Ann, 2, only(0, 1)));
        EXPECT_EQ(map.GetEnemyTerraNearPlayer(Ann, 1, only(0, 1)), nullptr);
        EXPECT_EQ(map.GetEnemyTerraNearPlayer(Ann, 0, Any), nullptr);
    }
}
