#pragma once

namespace Trelvane::Common
{
    // Says yes at most once in an interval of engine time, for work that a frame should not always do. The next
    // interval begins with the yes: what was missed is not made up.
    struct FrameSkiper
    {
        float Interval = 0; // seconds

        FrameSkiper() = default;
        explicit FrameSkiper(float secondsInterval); // the first yes comes after one interval

        bool Frame();
        void SetNextAfter(float seconds);

    private:
        float nextTime_ = 0;
    };
}
