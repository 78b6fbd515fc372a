/*
 * Checks the helpers for numbers and moments: five roundings to int and their treatment of values
 * out of range, the wrapping of int, the bounds of random draws, and the reading and writing of
 * dates.
 */
#include <limits>

#include <gtest/gtest.h>

#include "base/DateTime.h"
#include "base/Random.h"
#include "base/Rounding.h"

namespace Trelvane
{
    TEST(NumbersTest, EveryRoundingByItsName)
    {
        struct
        {
            float Value;
            // Halves tell the roundings apart: with HalfEven 2.5 gives 2 but 3.5 gives 4. Up and
            // Down go towards plus and minus infinity, so -2.5 gives -2 and -3.
            int Truncated, HalfEven, HalfAway, Up, Down;
        } cases[] = {
            {2.5f, 2, 2, 3, 3, 2}, {3.5f, 3, 4, 4, 4, 3},    {-2.5f, -2, -2, -3, -2, -3},
            {0.4f, 0, 0, 0, 1, 0}, {-0.5f, 0, 0, -1, 0, -1}, {7.0f, 7, 7, 7, 7, 7},
        };
        for (const auto& one : cases)
        {
            EXPECT_EQ(ToIntTruncated(one.Value), one.Truncated) << one.Value;
            EXPECT_EQ(ToIntHalfEven(one.Value), one.HalfEven) << one.Value;
            EXPECT_EQ(ToIntHalfAway(one.Value), one.HalfAway) << one.Value;
            EXPECT_EQ(ToIntUp(one.Value), one.Up) << one.Value;
            EXPECT_EQ(ToIntDown(one.Value), one.Down) << one.Value;
        }
    }

    TEST(NumbersTest, WhatDoesNotFitGoesToTheNearestEnd)
    {
        EXPECT_EQ(ToIntTruncated(3e9f), std::numeric_limits<int>::max());
        EXPECT_EQ(ToIntHalfEven(-1e30), std::numeric_limits<int>::min());
        // NaN has no nearest end and gives 0.
        EXPECT_EQ(ToIntUp(std::numeric_limits<float>::quiet_NaN()), 0);
    }

    TEST(NumbersTest, WholeNumbersWrap)
    {
        // volatile keeps the compiler from working out the sum beforehand. The language leaves
        // signed overflow undefined, so wrapping has to come from the way the program is built.
        volatile int largest = std::numeric_limits<int>::max();
        EXPECT_EQ(largest + 1, std::numeric_limits<int>::min());
    }

    TEST(NumbersTest, RandomDrawsKeepTheirBounds)
    {
        Random random(1);
        int counts[5] = {};
        // Next leaves out its upper bound: -2 to 2 are drawn and shifted to the indices 0 to 4,
        // each about 50'000 / 5 times.
        for (int i = 0; i < 50'000; ++i)
            ++counts[random.Next(-2, 3) + 2];
        for (const int count : counts)
            EXPECT_NEAR(count, 10'000, 500);
        EXPECT_EQ(random.Next(0), 0);
        // A range that is empty or reversed gives its lower bound.
        EXPECT_EQ(random.Next(5, 3), 5);
        EXPECT_LT(random.Next(std::numeric_limits<int>::min(), std::numeric_limits<int>::max()),
                  std::numeric_limits<int>::max());
    }

    TEST(NumbersTest, MomentsReadAndWrite)
    {
        const auto moment = DateTime::Of(2024, 2, 29, 23, 59, 58);
        EXPECT_EQ(moment.ToText(), "2024-02-29T23:59:58Z");
        EXPECT_EQ(moment.Split().DayOfWeek, 4);
        EXPECT_EQ(DateTime::Parse("2024-02-29T23:59:58Z"), moment);
        // 02:59:58.5 at +03:00 is 23:59:58.5 UTC of the day before; the extra half second is
        // 5'000'000 ticks.
        EXPECT_EQ(DateTime::Parse("2024-03-01T02:59:58.5+03:00"), (DateTime{moment.Ticks + 5'000'000}));
        EXPECT_EQ(DateTime::Of(1970, 1, 1).Ticks, DateTime::UnixStart);
        for (const char* text :
             {"", "2023-02-29T00:00:00Z", "2024-02-29", "2024-02-29T24:00:00Z", "2024-02-29T23:59:58Zz"})
            EXPECT_FALSE(DateTime::Parse(text)) << text;
    }
}
