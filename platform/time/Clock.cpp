/*
 * Keeps the scaled and the unscaled time of the current frame loop and moves both on once a frame.
 * BeginFrame picks the length, either the fixed one or the measured one, and its overload adds it
 * to the sums. The static getters read those stored values, so they agree with each other
 * throughout a frame; they need a running loop, as Current throws without one.
 */
#include "platform/time/Clock.h"

#include <algorithm>

#include "platform/time/FrameLoop.h"

namespace Trelvane::Platform
{
    Clock& Clock::Current()
    {
        return FrameLoop::Current().clock_;
    }

    float Clock::Seconds()
    {
        return static_cast<float>(Current().scaled_);
    }
    float Clock::FrameSeconds()
    {
        return Current().frame_;
    }
    float Clock::UnscaledSeconds()
    {
        return static_cast<float>(Current().unscaled_);
    }
    float Clock::UnscaledFrameSeconds()
    {
        return Current().unscaledFrame_;
    }
    int Clock::Frame()
    {
        return Current().count_;
    }

    float Clock::FramesASecond()
    {
        const float length = Current().smoothUnscaled_;
        return length > 0 ? 1 / length : 0;
    }

    float Clock::Scale()
    {
        return Current().scale_;
    }
    void Clock::SetScale(float scale)
    {
        Current().scale_ = std::clamp(scale, LeastScale, MostScale);
    }

    Clock::Clock(float fixedFrame) : fixedFrame_(fixedFrame), last_(Steady::now()) {}

    void Clock::BeginFrame()
    {
        if (!IsRealTime())
            return BeginFrame(fixedFrame_);
        const auto now = Steady::now();
        // A stall of 2 seconds counts as a third of one; the rest is dropped, because last_ has
        // already moved to now.
        const std::chrono::duration<float> length = now - last_;
        last_ = now;
        BeginFrame(std::min(length.count(), LongestFrame));
    }

    void Clock::BeginFrame(float seconds)
    {
        constexpr float Weight = 0.1f; // of the newest frame in the smooth length

        unscaledFrame_ = seconds;
        frame_ = seconds * scale_;
        // The count is raised further down, so the first two frames set the value outright. After
        // that, 0.02 followed by a frame of 0.12 becomes 0.03.
        smoothUnscaled_ = count_ < 2 // the first frame has no length of its own
                              ? unscaledFrame_
                              : smoothUnscaled_ + (unscaledFrame_ - smoothUnscaled_) * Weight;
        unscaled_ += static_cast<double>(unscaledFrame_);
        scaled_ += static_cast<double>(frame_);
        ++count_;
    }
}
