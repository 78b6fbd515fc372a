/*
 * Checks that the time of day still moves evenly after the clock has grown very large.
 */
#include "client/terrain/view/DayControl.h"

#include <gtest/gtest.h>

#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    TEST(DayControlTest, TheSunKeepsItsPaceHoweverLongTheGameRuns)
    {
        FrameLoop loop(1.0F / 60);
        auto& world = Object::Create();
        world.SetActive(false); // only its clock is asked for
        auto& day = world.AddComponent<DayControl>();
        day.SetDayTime(6);
        const auto pass = [&](int frames, float seconds)
        {
            while (frames-- > 0)
            {
                loop.RunFrame(seconds);
                day.SetDayTime();
            }
        };
        // A thousand whole days pass in a thousand frames. The next 720 short frames make 12 s and
        // must still move the day by 12 s, to within 0.1.
        pass(1000, day.DaySeconds);
        const float before = day.DayTime;
        pass(12 * 60, 1.0F / 60);
        EXPECT_NEAR((day.DayTime - before) * day.DaySeconds, 12, 0.1F);
    }
}
