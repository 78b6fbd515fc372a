#pragma once

#include "base/DateTime.h"

namespace Trelvane::Common
{
    // How long the current rating or shop period still runs. It ends with the first day that passes the test.
    struct TimeToDate
    {
        bool (*FinishTest)(const DateTime::Fields& day);

        static const TimeToDate RatingMonth;  // the 1st
        static const TimeToDate Rating2Weeks; // the 1st and the 15th
        static const TimeToDate RatingWeek;   // Mondays
        static const TimeToDate Rating3Days;  // the 3rd, 6th, ... 30th
        static const TimeToDate ShopWeek;     // Sundays

        bool IsRatingFinish() const;       // today is a finishing day
        int GetTimeToRatingFinish() const; // seconds; 0 on the whole finishing day
    };
}
