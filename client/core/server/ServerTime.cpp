#include "client/core/server/ServerTime.h"

#include <cmath>
#include <ctime>

#include "common/player/Times.h"

namespace Trelvane::Client
{
    namespace
    {
        // By a clock that nobody sets, and that goes on while the machine sleeps.
        int64_t TicksSinceBoot()
        {
            constexpr int64_t nanosecondsInTick = 1'000'000'000 / DateTime::TicksInSecond;

            timespec time{};
            ::clock_gettime(CLOCK_BOOTTIME, &time);
            return time.tv_sec * DateTime::TicksInSecond + time.tv_nsec / nanosecondsInTick;
        }
    }

    void ServerTime::Read()
    {
        static int64_t booted = Times::NowTick() - TicksSinceBoot(); // by the clock as it was set last

        const auto moved = Times::NowTick() - TicksSinceBoot() - booted;
        const auto seconds = std::llround(static_cast<double>(moved) / DateTime::TicksInSecond);
        booted += seconds * DateTime::TicksInSecond;
        Times::GlobalStart += seconds;
        Times::SetNow();
    }

    void ServerTime::Take(int now)
    {
        Read();
        Times::SetNow(now);
    }
}
