/*
 * Checks the conversion from UTC to local time by setting TZ to one zone after another.
 */
#include "base/DateTime.h"

#include <cstdlib>
#include <ctime>

#include <gtest/gtest.h>

namespace Trelvane
{
    TEST(DateTimeTest, LocalTimeFollowsTheDevicesZoneAndSummer)
    {
        struct Case
        {
            const char* Zone;
            DateTime Utc;
            DateTime Local;
        };
        const char* europe = "CET-1CEST,M3.5.0,M10.5.0/3";
        // In a POSIX TZ the offset counts westwards: MSK-3 is three hours ahead of UTC, so 22:00
        // becomes 01:00 of the next year, while XYZ3:30 is behind. The last zone adds one hour in
        // January and two in July.
        const Case cases[] = {{"UTC0", DateTime::Of(2024, 1, 1, 5), DateTime::Of(2024, 1, 1, 5)},
                              {"MSK-3", DateTime::Of(2024, 12, 31, 22), DateTime::Of(2025, 1, 1, 1)},
                              {"XYZ3:30", DateTime::Of(2024, 3, 1, 2), DateTime::Of(2024, 2, 29, 22, 30)},
                              {europe, DateTime::Of(2024, 1, 15, 12), DateTime::Of(2024, 1, 15, 13)},
                              {europe, DateTime::Of(2024, 7, 15, 12), DateTime::Of(2024, 7, 15, 14)}};
        for (const auto& one : cases)
        {
            ::setenv("TZ", one.Zone, 1);
            ::tzset();
            EXPECT_EQ(one.Utc.ToLocal(), one.Local) << one.Zone;
        }
        ::unsetenv("TZ");
        ::tzset();
    }
}
