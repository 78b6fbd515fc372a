/*
 * Checks that one seed repeats the draws of both a long-lived Random and a newly made one.
 */
#include "base/RunSeed.h"

#include <vector>

#include <gtest/gtest.h>

namespace Trelvane
{
    namespace
    {
        Random ofTheRun;
        // Runs once before the tests, after ofTheRun is made, and ties it to the seed that Set
        // gives.
        [[maybe_unused]] const bool isFollowing = RunSeed::Follow(ofTheRun);

        // Of the source that outlives the runs, and of one that begins in the middle.
        std::vector<int> DrawWith(uint64_t seed)
        {
            RunSeed::Set(seed);
            std::vector<int> drawn;
            for (int i = 0; i < 4; ++i)
                drawn.push_back(ofTheRun.Next(1'000'000));
            Random begun;
            for (int i = 0; i < 4; ++i)
                drawn.push_back(begun.Next(1'000'000));
            return drawn;
        }
    }

    TEST(RunSeedTest, TheSameSeedRepeatsARun)
    {
        const auto first = DrawWith(7), other = DrawWith(8);
        EXPECT_EQ(DrawWith(7), first);
        EXPECT_NE(other, first);
        // Indices 0 and 4 are the first draws of the two sources.
        EXPECT_NE(first[0], first[4]) << "two sources draw the same";
    }
}
