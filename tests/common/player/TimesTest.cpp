/*
 * Checks the game clock and what is derived from it: agreement with the server, units regained
 * over time, steps limited to an interval, duration texts and the ends of rating periods. Times
 * keeps its state in static members, so most tests set Times::Now by hand. The fixture's
 * destructor restores both Now and GlobalStart, because a clock once set to the server's second
 * stays shifted.
 */
#include "common/player/Times.h"

#include <gtest/gtest.h>

#include "common/player/TimeToDate.h"

namespace Trelvane::Common
{
    namespace
    {
        class TimesTest : public testing::Test
        {
        protected:
            ~TimesTest() override
            {
                Times::GlobalStart = Times::GlobalStartConst;
                Times::Now = 0;
            }
        };
    }

    TEST_F(TimesTest, FollowsTheServerWhateverTheOwnClockSays)
    {
        Times::SetNow();
        EXPECT_EQ(Times::Now, Times::ToGlobalSecond(DateTime::UtcNow()));
        const int server = Times::Now + 5 * Times::Hour;
        Times::SetNow(server);
        // This call reads the machine's own clock, five hours behind the server, and must still
        // give the server's second. The tolerance of 1 allows for a second passing between the two
        // calls.
        Times::SetNow();
        EXPECT_NEAR(Times::Now, server, 1);
        EXPECT_EQ(Times::ToGlobalSecond(Times::GlobalSecondToDateTime(server)), server);
    }

    TEST_F(TimesTest, UnitsComeBackOneAPeriod)
    {
        Times::Now = 100'000;
        // The last argument of AddByTime is the moment the next unit is due, and late says how
        // long ago that was. Due right now gives 1, a second too early gives 0. At 10'000 seconds
        // late nine units would have come, but a limit of 5 with 2 in hand leaves room for 3. A
        // period of 0 gives nothing.
        const auto add = [](int count, int limit, int period, int late)
        { return Times::AddByTime(count, limit, period, Times::Now - late); };
        EXPECT_EQ(add(2, 5, 1200, 0), 1);
        EXPECT_EQ(add(2, 5, 1200, -1), 0);
        EXPECT_EQ(add(2, 5, 1200, -5000), 0);
        EXPECT_EQ(add(2, 5, 1200, 10'000), 3);
        EXPECT_EQ(add(5, 5, 1200, 10'000), 0);
        EXPECT_EQ(add(2, 5, 0, 0), 0);
        // The fraction is cut towards zero, so -1.5 becomes -1 and not -2.
        EXPECT_EQ(Times::After(90.9f), Times::Now + 90);
        EXPECT_EQ(Times::After(-1.5f), Times::Now - 1);
    }

    TEST_F(TimesTest, AStepIsTakenOnceInItsInterval)
    {
        Times::Now = 1000;
        int64_t last = 0;
        // A successful step stores the current time in last, which closes the interval: after
        // 1000, second 1059 is refused and 1060 is accepted.
        EXPECT_TRUE(Times::TryNextStep(last, 60));
        EXPECT_FALSE(Times::TryNextStep(last, 60));
        Times::Now += 59;
        EXPECT_FALSE(Times::TryNextStep(last, 60));
        Times::Now += 1;
        EXPECT_TRUE(Times::TryNextStep(last, 60));
    }

    TEST_F(TimesTest, WritesDurations)
    {
        using Format = std::string (*)(int);
        // The larger unit takes over just past the full hour or day, so 3600 is still "60m" and
        // 3601 is "1h". ToTimeStringHMS lets hours run past a day, and negative times are written
        // as zero.
        const std::tuple<Format, int, const char*> texts[] = {
            {Times::ToTimeStringH, 125, "2m"},          {Times::ToTimeStringH, 3600, "60m"},
            {Times::ToTimeStringH, 3601, "1h"},         {Times::ToTimeStringD, 86'400, "24h"},
            {Times::ToTimeStringD, 86'401, "1d"},       {Times::ToTimeStringDHM, 90'061, "1d 01:01"},
            {Times::ToTimeStringDHM, 3600, "0d 01:00"}, {Times::ToTimeStringHM, 3725, "1:02"},
            {Times::ToTimeStringHM, -5, "0:00"},        {Times::ToTimeStringHMS, 90'061, "25:01:01"},
            {Times::ToTimeStringHMS, -5, "0:00:00"},    {Times::ToTimeStringHS, 125, "2:05"},
            {Times::ToTimeStringHS, 3599, "59:59"},     {Times::ToTimeStringHS, 3725, "1:02"}};
        for (const auto& [format, seconds, text] : texts)
            EXPECT_EQ(format(seconds), text);
    }

    TEST_F(TimesTest, PeriodsEndWithTheirDay)
    {
        // Left is counted from midnight of Day to the end of the period. For 2 February 2024 it is
        // 28, because that February has 29 days and the month's rating ends as 1 March begins.
        const struct
        {
            const TimeToDate& Period;
            DateTime Day;
            int Left; // days
        } moments[] = {{TimeToDate::Rating3Days, DateTime::Of(2024, 1, 31), 3},
                       {TimeToDate::Rating3Days, DateTime::Of(2024, 1, 30), 0},
                       {TimeToDate::RatingMonth, DateTime::Of(2024, 2, 1), 0},
                       {TimeToDate::RatingMonth, DateTime::Of(2024, 2, 2), 28},
                       {TimeToDate::Rating2Weeks, DateTime::Of(2024, 2, 2), 13},
                       {TimeToDate::RatingWeek, DateTime::Of(2024, 2, 6), 6},
                       {TimeToDate::ShopWeek, DateTime::Of(2024, 2, 5), 6}};
        for (const auto& moment : moments)
        {
            // One hour into the day, three days left become 3 * 86'400 - 3'600 = 255'600 seconds.
            // With none left the difference would be negative, hence the floor of 0.
            Times::Now = Times::ToGlobalSecond(moment.Day) + Times::Hour;
            EXPECT_EQ(moment.Period.GetTimeToRatingFinish(), std::max(moment.Left * Times::Day - Times::Hour, 0))
                << moment.Day.ToText();
        }
    }
}
