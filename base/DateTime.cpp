/*
 * Converts between a count of ticks and calendar dates, local time and text. The calendar
 * arithmetic is left to std::chrono, which counts days from 1970, so both directions shift by a
 * constant number of days. Parsing eats the text from the front with small helpers that shorten
 * the view, checks the fields, builds the moment from them and then applies the fraction and the
 * offset.
 */
#include "base/DateTime.h"

#include <charconv>
#include <chrono>
#include <cmath>
#include <ctime>

#include <fmt/format.h>

namespace Trelvane
{
    namespace
    {
        // 621,355,968,000,000,000 / 864,000,000,000 = 719,162 days, without a remainder.
        constexpr int64_t DaysToUnixStart = DateTime::UnixStart / DateTime::TicksInDay;

        // Reads exactly `digits` digits from the front of the text.
        bool TakeNumber(std::string_view& text, size_t digits, int& number)
        {
            if (text.size() < digits)
                return false;
            const auto end = text.data() + digits;
            // Reading stops at the first sign that is no digit, so "1a" leaves ptr short of the
            // end and is refused.
            const auto parsed = std::from_chars(text.data(), end, number);
            text.remove_prefix(digits);
            return parsed.ec == std::errc() && parsed.ptr == end && number >= 0;
        }

        bool TakeSign(std::string_view& text, char sign)
        {
            if (!text.starts_with(sign))
                return false;
            text.remove_prefix(1);
            return true;
        }

        // The part of a second after the point, in ticks.
        int64_t TakeFraction(std::string_view& text)
        {
            int64_t ticks = 0;
            int64_t weight = DateTime::TicksInSecond;
            while (!text.empty() && text[0] >= '0' && text[0] <= '9')
            {
                // A lone "5" adds 5 * 1,000,000 ticks. From the eighth digit on the weight is 0,
                // so further digits are consumed without effect.
                weight /= 10;
                ticks += (text[0] - '0') * weight;
                text.remove_prefix(1);
            }
            return ticks;
        }
    }

    DateTime DateTime::UtcNow()
    {
        using HundredNanoseconds = std::chrono::duration<int64_t, std::ratio<1, TicksInSecond>>;
        const auto now = std::chrono::system_clock::now().time_since_epoch();
        return {UnixStart + std::chrono::duration_cast<HundredNanoseconds>(now).count()};
    }

    DateTime DateTime::ToLocal() const
    {
        const auto seconds = static_cast<time_t>((Ticks - UnixStart) / TicksInSecond);
        tm local{};
        localtime_r(&seconds, &local);
        // The offset is the one in force at that moment, summer time included. The result is plain
        // ticks, so a second call would add an offset again.
        return {Ticks + local.tm_gmtoff * TicksInSecond};
    }

    DateTime DateTime::Of(int year, int month, int day, int hour, int minute, int second)
    {
        using namespace std::chrono;
        const sys_days date = std::chrono::year(year) / month / day;
        // Nothing is checked here: February 30 runs on into March, which is why Parse tests the
        // date before it calls this.
        const int64_t days = date.time_since_epoch().count() + DaysToUnixStart;
        return {days * TicksInDay + (hour * 3600ll + minute * 60ll + second) * TicksInSecond};
    }

    DateTime DateTime::AddSeconds(double seconds) const
    {
        // Rounds to the nearest tick, since a product just below a whole number would lose a tick
        // if it were cut.
        return {Ticks + std::llround(seconds * TicksInSecond)};
    }

    DateTime::Fields DateTime::Split() const
    {
        using namespace std::chrono;
        // Needs ticks from 0 up, as division and remainder cut toward zero.
        const int64_t days = Ticks / TicksInDay;
        const sys_days date{std::chrono::days(days - DaysToUnixStart)};
        const year_month_day calendar = date;
        const int second = static_cast<int>(Ticks % TicksInDay / TicksInSecond);
        return {static_cast<int>(calendar.year()),
                static_cast<int>(static_cast<unsigned>(calendar.month())),
                static_cast<int>(static_cast<unsigned>(calendar.day())),
                second / 3600,
                second / 60 % 60,
                second % 60,
                static_cast<int>(weekday(date).c_encoding())};
    }

    std::string DateTime::ToText() const
    {
        const auto at = Split();
        auto text = fmt::format("{:04}-{:02}-{:02}T{:02}:{:02}:{:02}", at.Year, at.Month, at.Day, at.Hour, at.Minute,
                                at.Second);
        // The leading zeros hold the place: 5,000 ticks are written as ".0005000".
        if (const auto fraction = Ticks % TicksInSecond)
            text += fmt::format(".{:07}", fraction);
        return text + "Z";
    }

    std::optional<DateTime> DateTime::Parse(std::string_view text)
    {
        int year, month, day, hour, minute, second;
        const bool read = TakeNumber(text, 4, year) && TakeSign(text, '-') && TakeNumber(text, 2, month) &&
                          TakeSign(text, '-') && TakeNumber(text, 2, day) && TakeSign(text, 'T') &&
                          TakeNumber(text, 2, hour) && TakeSign(text, ':') && TakeNumber(text, 2, minute) &&
                          TakeSign(text, ':') && TakeNumber(text, 2, second);
        // When reading stopped early some fields were never set, so zeros take their place and
        // give a date that is not ok.
        const auto date = std::chrono::year(read ? year : 0) / (read ? month : 0) / (read ? day : 0);
        if (!read || year < 1 || !date.ok() || hour > 23 || minute > 59 || second > 59)
            return std::nullopt;

        auto moment = Of(year, month, day, hour, minute, second);
        if (TakeSign(text, '.'))
            moment.Ticks += TakeFraction(text);

        const bool ahead = TakeSign(text, '+');
        if (ahead || TakeSign(text, '-'))
        {
            int hours, minutes;
            if (!TakeNumber(text, 2, hours) || !TakeSign(text, ':') || !TakeNumber(text, 2, minutes))
                return std::nullopt;
            const int64_t offset = (hours * 60ll + minutes) * 60 * TicksInSecond;
            // A clock ahead of UTC shows a later hour, so 12:00+02:00 becomes 10:00.
            moment.Ticks += ahead ? -offset : offset;
        }
        else
        {
            // The 'Z' may be absent; the ticks stay as read either way.
            TakeSign(text, 'Z');
        }
        return text.empty() ? std::optional(moment) : std::nullopt;
    }
}
