#include "client/craft/widgets/CraftWidgets.h"

#include <gtest/gtest.h>

#include "client/craft/widgets/s_CustomAnim.h"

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

    TEST(CraftWidgetsTest, DetailsOpenBelowTheirRowFromEitherSide)
    {
        FrameLoop loop(0.1f);
        auto& menu = Object::Create().AddComponent<s_SliderMenu>();
        auto &upper = Object::Create("", &menu.GetObject()), &lower = Object::Create("", &menu.GetObject());
        menu.InfoPanel = &Object::Create("", &menu.GetObject());
        for (auto* row : {&upper, &lower})
        {
            menu.OpenInfo(row);
            EXPECT_TRUE(menu.InfoPanel->IsActive());
            EXPECT_EQ(menu.InfoPanel->SiblingIndex(), row->SiblingIndex() + 1);
        }
        menu.OpenInfo(&lower);
        EXPECT_FALSE(menu.InfoPanel->IsActive());
    }
}
