/*
 * Plays an endless timeline of two steps and counts the objects it shows at chosen moments.
 */
#include "client/craft/widgets/s_CustomAnim.h"

#include <gtest/gtest.h>

namespace Trelvane::Client
{
    TEST(CraftWidgetsTest, ATimelineShowsItsStepsInTimeAndBeginsAgain)
    {
        FrameLoop loop(0.1f);
        auto &first = Object::Create(), &last = Object::Create();
        auto& timeline = Object::Create().AddComponent<s_CustomAnim>();
        timeline.AnimationList = {{.aTime = 0.5f, .appearObj = {&first}}, {.aTime = 2, .appearObj = {&last}}};
        timeline.isForever = true;
        timeline.replay();
        // Lets the time pass, then adds the two flags to get 0, 1 or 2. The checks fall 0.3, 1.3,
        // 3.3, 4.5 and 5.1 seconds after the replay; by 4.5 a new round has hidden both objects.
        const auto shownAfter = [&](float seconds)
        {
            loop.RunFor(seconds);
            return first.IsActive() + last.IsActive();
        };
        EXPECT_EQ(shownAfter(0.3f), 0);
        EXPECT_EQ(shownAfter(1), 1);
        EXPECT_EQ(shownAfter(2), 2);
        EXPECT_EQ(shownAfter(1.2f), 0);
        EXPECT_EQ(shownAfter(0.6f), 1);
    }
}
