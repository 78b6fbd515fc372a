/*
 * Compares the drawn maps in a text table with the points and paths of the operation types.
 * ReadMaps collects roads and points by map name, and the test looks up each operation under its
 * own name. A map without an operation goes unnoticed, while an operation without a map ends the
 * test.
 */
#include <fstream>
#include <set>
#include <sstream>

#include <gtest/gtest.h>

#include "common/operations/OperationPoint.h"
#include "common/operations/OperationTypeData.h"
#include "platform/files/Folders.h"

namespace Trelvane::Client
{
    namespace
    {
        struct DrawnMap
        {
            // Each road is kept with the smaller point first, so 3-1 and 1-3 are the same road.
            std::set<std::pair<int, int>> Roads;
            long Points = 0;
        };

        std::map<std::string, DrawnMap> ReadMaps()
        {
            std::map<std::string, DrawnMap> maps;
            std::ifstream table(Folders::Assets() + "/../test-files/../assets/Maps.txt");
            // The name outlives its line: roads and places belong to the map named last above
            // them.
            std::string name;
            for (std::string line; std::getline(table, line);)
            {
                std::istringstream words(line);
                std::string word;
                words >> word;
                if (word == "map")
                    words >> name;
                int from = 0, to = 0;
                char dash = 0;
                while (word == "road" && words >> from >> dash >> to)
                    maps[name].Roads.insert(std::minmax(from, to));
                // A point is a pair with one comma, so "place 3,4 5,6" adds 2.
                if (word == "place")
                    maps[name].Points += std::ranges::count(line, ',');
            }
            return maps;
        }
    }

    TEST(OperationMapsTest, HaveThePointsAndRoadsOfTheirOperation)
    {
        const auto maps = ReadMaps();
        for (const auto& [id, type] : OperationTypeData::Operations())
        {
            SCOPED_TRACE(NameOf(id));
            // A path that is listed from both of its ends falls together into one entry here.
            std::set<std::pair<int, int>> ways;
            for (const auto& point : type->Points)
                for (const auto& path : point.Paths)
                    ways.insert(std::minmax(path.Prev, path.Next));
            const auto map = maps.find(NameOf(id));
            ASSERT_NE(map, maps.end());
            EXPECT_EQ(map->second.Points, std::ssize(type->Points));
            EXPECT_EQ(map->second.Roads, ways);
        }
    }
}
