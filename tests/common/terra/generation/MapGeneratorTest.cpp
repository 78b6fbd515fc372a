/*
 * Checks that generated maps can be played, whatever chance puts into them. For each size a plan
 * is chosen and a thousand maps are made from it, and each is searched for the first broken rule.
 * A failure prints that rule together with a drawing of the map, since a random map is hard to get
 * again. Two more tests look at the edges between neighbouring pieces and at the ready map of the
 * first chapter.
 */
#include "common/terra/generation/MapGenerator.h"

#include "common/player/MainConstants.h"
#include "common/terra/Location.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/generation/MapPicture.h"
#include "common/terra/positions/PositionExt.h"

namespace Trelvane::Common
{
    namespace
    {
        // Walks from one cell to its neighbours until nothing new turns up, then compares the
        // number of cells reached with all cells of the map. The starting cell is counted without
        // being looked up, so the caller has to know that it exists.
        bool IsReachable(const BaseMap& grid, const MapPos& from)
        {
            std::vector<MapPos> reached{from};
            // The list is both the queue and the record of visited cells. It grows during the
            // loop, so it is read by index and its size is asked each time: push_back may move the
            // elements and would break iterators.
            for (size_t i = 0; i < reached.size(); ++i)
                for (const auto& terra : grid.GetNeighbours(reached[i].X, reached[i].Y))
                    if (std::ranges::find(reached, terra->GetPosition()) == reached.end())
                        reached.push_back(terra->GetPosition());
            return reached.size() == grid.GetTerras([](const auto&) { return true; }).size();
        }

        // A boss is at home when its cell is a castle, the castle belongs to this same boss, and
        // the location lists its kind.
        bool IsAtHome(const BaseTerra& map, const TerraBoss& boss, const Location& location)
        {
            const auto terra = map.Map.GetTerra(boss.Terra);
            return terra->GetSpecialTerraType() == ESpecialTerra::Castle && terra->Owner == boss.GetIdOwner() &&
                   std::ranges::find(location.Bosses, boss.Id) != location.Bosses.end();
        }

        // The first rule that a new map breaks, or nothing.
        std::string FindFault(const BaseTerra& map, const Location& location)
        {
            // The start comes first because the walk below begins there.
            const auto start = map.Map.GetTerraOrNull(map.GetCentrPos());
            if (!start || !start->Type().Start)
                return "no start in the middle";
            if (!IsReachable(map.Map, map.GetCentrPos()))
                return "cells that cannot be reached";
            for (const auto& boss : map.Bosses)
                if (!IsAtHome(map, *boss, location))
                    return "a boss in the wrong place";
            // By now each boss has been found on a castle that it owns. As long as no two share
            // one, equal numbers mean that no other cell has an owner.
            if (map.Map.GetTerras([](const auto& terra) { return !terra.Owner.empty(); }).size() != map.Bosses.size())
                return "a cell of somebody who is not there";
            return {};
        }

        // The location of a size that has the most bosses. None has the standard size: that one gets all that the
        // generator can do.
        Location PlanOfSize(int size)
        {
            Location plan;
            plan.Width = plan.Height = size;
            plan.Tunnels = true;
            plan.BossCount = 3;
            plan.Bosses = {EMob::BossCyborg, EMob::BossPirat, EMob::BossBaron};
            plan.PitBoss = EMob::BugBossSpider;
            if (size == MainConstants::MapWidth)
                return plan;
            // Starting below zero lets a location without bosses be chosen too. Of several with
            // the same number the first one stays.
            plan.BossCount = -1;
            for (const auto& [id, location] : LocationTypeData::Locations())
                if (location->Width == size && location->BossCount > plan.BossCount)
                    plan = *location;
            return plan;
        }

        class MapGeneratorTest : public testing::TestWithParam<int>
        {
        };
    }

    TEST_P(MapGeneratorTest, ThousandMapsKeepTheRules)
    {
        const auto plan = PlanOfSize(GetParam());
        ASSERT_EQ(plan.Width, GetParam());
        // One generator makes all the maps of a size, so anything it carried over from one map
        // would show in the next.
        MapGenerator generator;
        for (int i = 0; i < 1000; ++i)
        {
            const auto map = generator.CreateMap(plan);
            // ASSERT ends the test at the first bad map, so there is one drawing to read and not
            // hundreds.
            ASSERT_EQ(FindFault(*map, plan), "") << DrawMap(*map);
        }
    }

    INSTANTIATE_TEST_SUITE_P(OfSize, MapGeneratorTest, testing::Values(1, 2, 3, 4, 5, 6, 7, 9));

    TEST(MapGeneratorRulesTest, PiecesFitTheirNeighbours)
    {
        const auto map = MapGenerator().CreateMap(7, 7, 2, ELocation::None, false, false, "5P-5L-5P-5L_C7");
        EXPECT_EQ(map->League, 2);
        // The piece asked for by its id goes to the middle of the map: cell (3, 3) of 7 by 7.
        EXPECT_EQ(map->Map.GetTerra(MapPos(3, 3))->Id, "5P-5L-5P-5L_C7");
        const auto edge = [](const TerrainDataDescription& terra, int direction)
        {
            // A copy is turned, not the template: the rotation belongs to this one cell.
            auto piece = terra.Type();
            piece.Rotation = terra.R;
            return piece.GetDirection(direction);
        };
        map->Map.ForAllTerras(
            [&](const TerrainDataDescription& terra)
            {
                // Looking only along +X and +Y meets each pair of neighbours once. The neighbour
                // is asked for the opposite side, 90 against 270 and 180 against 360.
                for (const auto& [dx, dy, direction] : {std::tuple{1, 0, 90}, {0, 1, 180}})
                    if (const auto near = map->Map.GetTerraOrNull(terra.X + dx, terra.Y + dy))
                    {
                        const auto here = edge(terra, direction), there = edge(*near, direction + 180);
                        EXPECT_EQ(std::stoi(here), std::stoi(there)) << DrawMap(*map);
                        // The numbers must be equal, but the letters must differ: 5P fits 5L and
                        // does not fit another 5P. An edge that ends in a digit has no letter to
                        // compare.
                        if (!std::isdigit(here.back()))
                            EXPECT_NE(here, there) << DrawMap(*map);
                    }
            });
    }

    TEST(ChapterMapsTest, FirstChapterStartsInItsCorner)
    {
        const auto map = ChapterMaps::Chapter1();
        EXPECT_EQ(map->Map.GetTerras([](const auto& terra) { return terra.IsCanCapture(); }).size(), 4);
        // The checked at(0) comes before the plain index in the next line, so a map without a
        // start place ends here with an exception.
        EXPECT_TRUE(IsReachable(map->Map, PositionExt::GetMapPos(map->Map.StartPos.at(0))));
        EXPECT_EQ(map->Map.GetTerra(map->Map.StartPos[0])->GetSpecialTerraType(), ESpecialTerra::Chapter);
        EXPECT_FALSE(map->_id.empty());
    }
}
