/*
 * Listen reads the clock once a round for the header's tests and takes a changed sign for life;
 * Now reads the clock itself.
 */
#include "platform/network/Silence.h"

#include <algorithm>
#include <ctime>
#include <utility>

namespace Trelvane::Network
{
    namespace
    {
        int64_t Milliseconds()
        {
            timespec time{};
            ::clock_gettime(CLOCK_BOOTTIME, &time);
            return int64_t{time.tv_sec} * 1000 + time.tv_nsec / 1'000'000;
        }
    }

    Silence::Silence(int64_t ends) : ends_(ends), now_(Milliseconds()), linkHeard_(now_), heard_(now_) {}

    void Silence::BeginLink(int64_t ends)
    {
        linkEnds_ = ends;
        linkHeard_ = Milliseconds();
        lastSign_ = 0;
    }

    void Silence::Listen(uint32_t lastSign)
    {
        constexpr int64_t sleep = 2000, linkWakesIn = 1500, serverWakesIn = 10'000;

        const auto before = std::exchange(now_, Milliseconds());
        if (now_ - before > sleep)
        {
            // After a sleep at least 1.5 s remain, if linkEnds_ is that long: with 5000 the
            // silence counts as 3500 at most. The max keeps a later sign from being moved back.
            linkHeard_ = std::max(linkHeard_, now_ - linkEnds_ + std::min(linkWakesIn, linkEnds_));
            heard_ = std::max<int64_t>(heard_, now_ - ends_ + std::min(serverWakesIn, ends_));
        }
        if (std::exchange(lastSign_, lastSign) != lastSign)
            heard_ = linkHeard_ = now_;
    }

    int64_t Silence::Now() const
    {
        return Milliseconds() - heard_;
    }
}
