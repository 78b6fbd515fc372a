#include "server/Log.h"

#include <cstdio>

#include <fmt/format.h>

#include "base/DateTime.h"

namespace Trelvane::Server
{
    void Log::Write(const std::string& line)
    {
        constexpr int mostLines = 50; // a second
        static int64_t second = 0;
        static int lines = 0;

        const auto now = DateTime::UtcNow();
        if (now.Ticks / DateTime::TicksInSecond != second)
        {
            if (lines > mostLines)
                fmt::print("... {} more lines in that second\n", lines - mostLines);
            second = now.Ticks / DateTime::TicksInSecond;
            lines = 0;
        }
        if (++lines > mostLines)
            return;
        const auto time = now.Split();
        fmt::print("{:02}:{:02}:{:02} {}\n", time.Hour, time.Minute, time.Second, line);
        std::fflush(stdout);
    }
}
