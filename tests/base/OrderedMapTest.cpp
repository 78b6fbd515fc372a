/*
 * Checks that OrderedMap keeps its entries in the order of insertion and finds them by key. Random
 * steps are done on the map and on a plain vector, which are compared after each one; the second
 * test covers lookups of present and absent text keys.
 */
#include "base/OrderedMap.h"

#include <map>

#include <gtest/gtest.h>

#include "base/Random.h"

namespace Trelvane
{
    // Against a plain list of pairs, over sizes at which the index comes and goes.
    TEST(OrderedMapTest, KeepsTheOrderOfFirstPuttingIn)
    {
        Random random(7);
        OrderedMap<int, int> map;
        std::vector<std::pair<int, int>> expected;
        for (int step = 0; step < 4000; ++step)
        {
            const int key = random.Next(60);
            const auto known = std::ranges::find(expected, key, &std::pair<int, int>::first);
            // Erasing has two chances in five during one block of 500 steps and three in the next,
            // so the map grows and shrinks by turns.
            if (random.Next(5) < (step / 500 % 2 ? 3 : 2))
            {
                EXPECT_EQ(map.erase(key), known != expected.end());
                if (known != expected.end())
                    expected.erase(known);
            }
            else
            {
                map[key] = step;
                // A known key keeps its place and takes the new value; one that was erased before
                // goes to the end.
                if (known != expected.end())
                    known->second = step;
                else
                    expected.emplace_back(key, step);
            }
            ASSERT_TRUE(std::ranges::equal(map, expected)) << "step " << step;
            // Counted anew, as known may be invalid after the change to expected.
            ASSERT_EQ(map.contains(key), std::ranges::count(expected, key, &std::pair<int, int>::first) == 1);
        }
    }

    TEST(OrderedMapTest, TextKeysAreFoundByAnyText)
    {
        OrderedMap<std::string, int> map{{"a", 1}};
        for (int i = 0; i < 100; ++i)
            map[std::to_string(i)] = i;
        EXPECT_EQ(*map.TryGet(std::string_view("57")), 57);
        EXPECT_EQ(map.at("a"), 1);
        EXPECT_EQ(map.TryGet("b"), nullptr);
        EXPECT_THROW(map.at("b"), std::out_of_range);
        // Add leaves the value of a present key alone, unlike an assignment through [].
        EXPECT_FALSE(map.Add("a", 2));
        EXPECT_EQ(map.at("a"), 1);
    }
}
