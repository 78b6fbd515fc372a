/*
 * Checks which flat collider lies under a point, using two overlapping plates whose order as
 * siblings decides which is on top. Changes to that order, to a collider's size and to an object's
 * activity count at once, without another frame.
 */
#include "platform/physics/FlatCollider.h"

#include <gmock/gmock.h>

#include "platform/interface/TestScreen.h"

namespace Trelvane::Platform
{
    using FlatColliderTest = TestScreen;

    TEST_F(FlatColliderTest, ThePointerFindsTheTopmost)
    {
        auto& row = Plate(Top, "row", {0, 0}, {100, 40});
        auto& button = Plate(Top, "button", {30, 0}, {20, 20});
        auto& wide = row.GetObject().AddComponent<FlatCollider>();
        auto& narrow = button.GetObject().AddComponent<FlatCollider>();
        const auto middle = [](const Component& widget)
        {
            const auto corners = widget.GetComponent<Rectangle>()->Corners();
            return (corners[0] + corners[2]) / 2;
        };
        Loop.RunFrame();
        EXPECT_EQ(FlatCollider::At(middle(button)), &narrow);
        EXPECT_THAT(FlatCollider::All(middle(button)), testing::ElementsAre(&narrow, &wide));
        EXPECT_EQ(FlatCollider::At(middle(row)), &wide);
        EXPECT_EQ(FlatCollider::At({-5, -5}), nullptr);

        button.GetObject().SetSiblingIndex(0);
        EXPECT_EQ(FlatCollider::At(middle(button)), &wide);
        // The button's middle lies 30 from the row's, so a collider 10 wide no longer reaches it.
        wide.Size = {10, 10};
        EXPECT_EQ(FlatCollider::At(middle(button)), &narrow);
        row.GetObject().SetActive(false);
        EXPECT_EQ(FlatCollider::At(middle(row)), nullptr);
    }
}
