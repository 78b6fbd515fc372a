/*
 * Writes lines with their UTC time to standard output, at most 50 a second for each of two
 * separate counts. Further lines are only counted, and the next second that has a line begins by
 * telling how many were dropped.
 */
#include "server/Log.h"

#include <cstdio>

#include <fmt/format.h>

#include "base/DateTime.h"

namespace Trelvane::Server
{
    namespace
    {
        struct Allowance
        {
            int64_t Second = 0;
            int Lines = 0;
        };

        // A log that cannot be written, as on a full disk, stops nobody.
        void Put(const std::string& line)
        {
            std::fputs(line.c_str(), stdout);
        }

        void WriteWithin(Allowance& used, const std::string& line)
        {
            constexpr int mostLines = 50; // a second
            const auto now = DateTime::UtcNow();
            if (now.Ticks / DateTime::TicksInSecond != used.Second)
            {
                // After 53 lines in one second this reports 3. It waits for the next line to come,
                // as no timer runs here.
                if (used.Lines > mostLines)
                    Put(fmt::format("... {} more lines in that second\n", used.Lines - mostLines));
                used = {now.Ticks / DateTime::TicksInSecond, 0};
            }
            if (++used.Lines > mostLines)
                return;
            const auto time = now.Split();
            Put(fmt::format("{}-{:02}-{:02} {:02}:{:02}:{:02} {}\n", time.Year, time.Month, time.Day, time.Hour,
                            time.Minute, time.Second, line));
            std::fflush(stdout);
        }
    }

    void Log::Write(const std::string& line)
    {
        static Allowance used;
        WriteWithin(used, line);
    }

    void Log::Fault(const std::string& line)
    {
        // A count of its own, so lines from Write cannot use up the room for faults.
        static Allowance used;
        WriteWithin(used, line);
    }
}
