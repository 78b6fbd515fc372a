/*
 * Stores the engine time of the next yes and, when Times::TimeFromStartup has reached it, sets it
 * one Interval past the present moment.
 */
#include "common/timers/FrameSkiper.h"

#include "common/player/Times.h"

namespace Trelvane::Common
{
    FrameSkiper::FrameSkiper(float secondsInterval) : Interval(secondsInterval)
    {
        SetNextAfter(secondsInterval);
    }

    bool FrameSkiper::Frame()
    {
        if (nextTime_ > Times::TimeFromStartup)
            return false;
        SetNextAfter(Interval);
        return true;
    }

    void FrameSkiper::SetNextAfter(float seconds)
    {
        nextTime_ = Times::TimeFromStartup + seconds;
    }
}
