/*
 * Checks how the loot of a point is cut into stacks, comparing how many stacks there are of each
 * size and not their order. The amounts scale with the number of players.
 */
#include "common/operations/OperationPoint.h"

#include "common/operations/OperationEncounterType.h"
#include "common/player/goods/AnyItem.h"
#include "common/player/goods/ECollection.h"
#include "common/player/goods/ECurrency.h"

namespace Trelvane::Common
{
    TEST(OperationPointTest, LootGrowsWithThePlayers)
    {
        struct Case
        {
            float Players;
            std::map<int, int> Stacks; // count of the stack, how many of them
        };
        OperationPoint point;
        point.Pos = 1;
        point.Flags = 1;
        OperationEncounterType type;
        type.Collections = {{ECollection::T2Goods, 20}};
        // For 2.5 players the single flag becomes 3, and 20 goods become 50, cut into 20, 20 and
        // 10.
        for (const auto& [players, stacks] : {Case{1, {{1, 1}, {20, 1}}}, {2.5f, {{3, 1}, {10, 1}, {20, 2}}}, {0, {}}})
        {
            std::map<int, int> found;
            for (const auto& item : point.CreateItems(type, players))
                ++found[item.Count];
            EXPECT_EQ(found, stacks) << players;
        }
        point.Pos = 0;
        EXPECT_TRUE(point.CreateItems(type, 5).empty());
    }
}
