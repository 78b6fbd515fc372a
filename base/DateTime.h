#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace Trelvane
{
    // A moment of the calendar, without a time zone: ticks of 100 nanoseconds since 0001-01-01 00:00.
    struct DateTime
    {
        static constexpr int64_t TicksInSecond = 10'000'000;
        static constexpr int64_t TicksInDay = TicksInSecond * 86'400;
        static constexpr int64_t UnixStart = 621'355'968'000'000'000; // 1970-01-01

        struct Fields
        {
            int Year, Month, Day; // month and day from 1
            int Hour, Minute, Second;
            int DayOfWeek; // 0 is Sunday
        };

        int64_t Ticks = 0;

        static DateTime UtcNow();
        static DateTime Of(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);

        // The same moment of UTC on the clocks of this machine's time zone.
        DateTime ToLocal() const;

        DateTime Date() const { return {Ticks - Ticks % TicksInDay}; }
        DateTime AddSeconds(double seconds) const;
        Fields Split() const;

        // "2020-01-31T23:59:59.1234567Z", the fraction only where there is one; reading takes an offset too.
        std::string ToText() const;
        static std::optional<DateTime> Parse(std::string_view text);

        auto operator<=>(const DateTime&) const = default;
    };
}
