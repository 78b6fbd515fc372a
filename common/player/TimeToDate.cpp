/*
 * Finds the end of a rating or shop period by stepping a calendar day forward until FinishTest
 * passes. Both methods start from the day that holds Times::Now, so they answer as of the last
 * SetNow.
 */
#include "common/player/TimeToDate.h"

#include "common/player/Times.h"

namespace Trelvane::Common
{
    using Day = DateTime::Fields;

    const TimeToDate TimeToDate::RatingMonth{[](const Day& day) { return day.Day == 1; }};
    const TimeToDate TimeToDate::Rating2Weeks{[](const Day& day) { return day.Day == 1 || day.Day == 15; }};
    const TimeToDate TimeToDate::RatingWeek{[](const Day& day) { return day.DayOfWeek == 1; }};
    const TimeToDate TimeToDate::Rating3Days{[](const Day& day) { return day.Day % 3 == 0; }};
    const TimeToDate TimeToDate::ShopWeek{[](const Day& day) { return day.DayOfWeek == 0; }};

    bool TimeToDate::IsRatingFinish() const
    {
        return FinishTest(Times::GlobalSecondToDateTime().Split());
    }

    int TimeToDate::GetTimeToRatingFinish() const
    {
        // Without this exit the loop would stop at today's midnight and the result would be zero
        // or negative.
        if (IsRatingFinish())
            return 0;
        auto date = Times::GlobalSecondToDateTime().Date();
        // On a Wednesday at 00:00 RatingWeek steps five days to Monday, which gives 432000
        // seconds. A test that no day passes would loop forever.
        while (!FinishTest(date.Split()))
            date.Ticks += DateTime::TicksInDay;
        return Times::GlobalSecondsFromNow(Times::ToGlobalSecond(date));
    }
}
