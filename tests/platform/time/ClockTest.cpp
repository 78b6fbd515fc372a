/*
 * Checks the clock that FrameLoop drives, first with real waiting and then with fixed steps.
 */
#include <gtest/gtest.h>

#include <thread>

#include "platform/time/FrameLoop.h"

namespace Trelvane::Platform
{
    TEST(ClockTest, RealTimeKeepsItsPaceAndDoesNotJump)
    {
        FrameLoop loop;
        // At 200 frames a second a frame takes 5 ms, so the 20 below need about 0.1 seconds.
        FrameLoop::SetMostFramesASecond(200);
        loop.RunFrame();
        const float since = Clock::UnscaledSeconds();
        for (int i = 0; i < 20; ++i)
            loop.RunFrame();
        EXPECT_GE(Clock::UnscaledSeconds() - since, 0.095f);
        EXPECT_LE(Clock::FramesASecond(), 225); // what comes late is made up for

        // A stall longer than LongestFrame is reported as just that length, so the game does not
        // leap ahead.
        std::this_thread::sleep_for(std::chrono::milliseconds(400));
        loop.RunFrame();
        EXPECT_FLOAT_EQ(Clock::FrameSeconds(), Clock::LongestFrame);
    }

    TEST(ClockTest, TheScaleChangesWhatTheGameSeesWithinItsLimits)
    {
        FrameLoop loop(0.1f);
        struct Case
        {
            float Scale;
            float Frame;
        };
        // A scale of 0 still leaves a tiny step above zero, and 5000 gives 30 instead of 5000 *
        // 0.1 = 500.
        for (const auto& [scale, frame] : {Case{2, 0.2f}, Case{0, 1e-7f}, Case{5000, 30}})
        {
            Clock::SetScale(scale);
            loop.RunFrame();
            EXPECT_FLOAT_EQ(Clock::FrameSeconds(), frame) << scale;
            EXPECT_FLOAT_EQ(Clock::UnscaledFrameSeconds(), 0.1f);
        }
        Clock::SetScale(1);
        const float since = Clock::Seconds();
        loop.RunFrame(0.25f);
        EXPECT_FLOAT_EQ(Clock::Seconds() - since, 0.25f);
    }
}
