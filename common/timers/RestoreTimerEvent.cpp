/*
 * Chains an owner's fire times and measures how far the first and last lie from the local clock.
 */
#include "common/timers/RestoreTimerEvent.h"

#include "base/Records.h"

namespace Trelvane::Common
{
    RECORDS(RestoreTimerEvent, EventsList)

    int64_t RestoreTimerEvent::LocalNow()
    {
        return DateTime{Times::NowTick()}.ToLocal().Ticks;
    }

    void RestoreTimerEvent::AddPeriod(int customPeriod)
    {
        const auto last = FireTime.empty() ? LocalNow() : FireTime.back();
        // With Period 60, two calls on an empty list give now + 60 s and now + 120 s; a custom
        // period below 1 means Period.
        FireTime.push_back(last + (customPeriod >= 1 ? customPeriod : Period) * DateTime::TicksInSecond);
    }

    TimeSpan RestoreTimerEvent::GetNearestTime() const
    {
        return TimeSpan(FireTime.empty() ? 0 : FireTime.front() - LocalNow());
    }

    TimeSpan RestoreTimerEvent::GetLastTime() const
    {
        return TimeSpan(FireTime.empty() ? 0 : FireTime.back() - LocalNow());
    }
}
