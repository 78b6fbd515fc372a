/*
 * A panel that carries both a Rectangle and an UprightPlace is laid out on a wide screen, then on
 * an upright one, then on the wide one again, and its corners must follow each time.
 */
#include "platform/interface/UprightPlace.h"

#include <gtest/gtest.h>

#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/scenes/Templates.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Platform
{
    TEST(UprightPlaceTest, AWidgetFollowsTheScreenThereAndBack)
    {
        FrameLoop loop(0.1f);
        Input input;
        Interface wide({1000, 500});
        const auto page = Templates::Parse(R"(
Page
    + Canvas  Reference = (500, 500)
    Panel
        + Rectangle  Anchor = LeftEdge  Margins = (10, 20, 0, 30)  Size = (200, 0)
        + UprightPlace  Anchor = TopEdge  Margins = (5, 0, 15, 25)  Size = (0, 300)
)",
                                           "test");
        ASSERT_TRUE(page) << page.Error();
        const auto& panel = *Clone(page->get())->FindBelow("Panel")->GetComponent<Rectangle>();
        const auto expectAt = [&](Vector2 lowerLeft, Vector2 upperRight)
        {
            loop.RunFrame();
            EXPECT_EQ(panel.Corners()[0], lowerLeft);
            EXPECT_EQ(panel.Corners()[2], upperRight);
        };
        expectAt({10, 20}, {210, 470});
        {
            // Lives for this block only; once it is gone the panel has to return to its first
            // place. Margins go left, bottom, right, top: 1000 - 25 = 975 is the upper edge and
            // 975 - 300 = 675 the lower one.
            Interface upright({500, 1000});
            expectAt({5, 675}, {485, 975});
        }
        expectAt({10, 20}, {210, 470});
    }
}
