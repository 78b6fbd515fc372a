#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "base/Fields.h"
#include "common/player/Times.h"
#include "common/timers/ETimer.h"

namespace Trelvane::Common
{
    // What will be restored for one owner, and when. Fire times are ticks of this device's local clock, ascending.
    struct RestoreTimerEvent
    {
        int Period = 0; // seconds
        std::vector<int64_t> FireTime;
        std::string Owner;
        bool IsInfinity = false; // has one fire time, replaced at every delivery

        FIELDS(Period, FireTime, Owner, IsInfinity)

        static int64_t LocalNow();

        // One more fire time after the last one (or now), a period or the given seconds later.
        void AddPeriod(int customPeriod = 0);

        TimeSpan GetNearestTime() const; // below 0 when overdue, 0 when there is none
        TimeSpan GetLastTime() const;
    };

    struct EventsList
    {
        std::vector<RestoreTimerEvent> Events; // one an owner
        ETimer EventType = ETimer::Life;

        FIELDS(Events, EventType)
    };
}
