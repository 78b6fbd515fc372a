/*
 * Puts plates into a 300 by 200 box and checks where a LayoutGroup places them as a column, a row
 * or a grid. Places does the measuring: it rebuilds the layout at once and gives left, top, width
 * and height from the box's upper left corner. Without a rebuild a new child is laid out in the
 * next frame.
 */
#include "platform/interface/LayoutGroup.h"

#include <gmock/gmock.h>

#include "platform/interface/TestScreen.h"
#include "platform/interface/Text.h"

namespace Trelvane::Platform
{
    using testing::ElementsAre;

    class LayoutGroupTest : public TestScreen
    {
    protected:
        // The position {7, 7} is there to be replaced by the group.
        Image& Add(Vector2 size) { return Plate(Box.GetObject(), "Item", {7, 7}, size); }

        // Upper left corners and sizes of the children, from the group's upper left corner.
        std::vector<std::array<int, 4>> Places()
        {
            LayoutGroup::Rebuild(Box.GetObject());
            std::vector<std::array<int, 4>> places;
            const auto corner = Box.Corners()[3];
            for (const auto& child : Box.GetObject().Children())
            {
                const auto& area = *child->GetComponent<Rectangle>();
                const auto corners = area.Corners();
                // Corner 3 is the upper left one. Y grows upwards on the screen, so the
                // subtraction is turned round to count downwards.
                places.push_back({static_cast<int>(corners[3].X - corner.X), static_cast<int>(corner.Y - corners[3].Y),
                                  static_cast<int>(area.Width()), static_cast<int>(area.Height())});
            }
            return places;
        }

        using Place = std::array<int, 4>;
        // Must stand before Group, which is initialised from it.
        Rectangle& Box = Plate(Top, "Box", {0, 0}, {300, 200}).Area();
        LayoutGroup& Group = Box.GetObject().AddComponent<LayoutGroup>();
    };

    TEST_F(LayoutGroupTest, AColumnAndARow)
    {
        Group.Padding = {10, 20, 10, 5};
        Group.Spacing = {4, 8};
        Add({50, 30});
        auto& hidden = Add({50, 30});
        hidden.SetActive(false);
        Add({60, 40}).GetObject().AddComponent<LayoutItem>().PreferredHeight = 45;
        // Padding is left, bottom, right, top: the width is 300 - 10 - 10 = 280. The third child
        // starts at 5 + 30 + 8 = 43, as the hidden one takes no room, and its preferred 45 wins
        // over its own 40.
        EXPECT_THAT(Places(), ElementsAre(Place{10, 5, 280, 30}, testing::_, Place{10, 43, 280, 45}));

        Group.SizesWidth = false;
        for (const auto& child : Box.GetObject().Children())
            child->GetComponent<Rectangle>()->SetWidth(50);
        Group.Align = Group.Upright = EAlign::End;
        // Counted from the far edges: 300 - 10 - 50 = 240 across, 200 - 20 - 45 = 135 for the last
        // child and 135 - 8 - 30 = 97 for the first.
        EXPECT_THAT(Places(), ElementsAre(Place{240, 97, 50, 30}, testing::_, Place{240, 135, 50, 45}));

        Group.Layout = ELayout::Row;
        Group.Align = Group.Upright = EAlign::Start;
        hidden.SetActive(true);
        EXPECT_THAT(Places(), ElementsAre(Place{10, 5, 50, 30}, Place{64, 5, 50, 30}, Place{118, 5, 50, 45}));
        Group.Spreads = true;
        // Three children share 280 less two gaps of 4, about 90.67 each. The second starts at 10 +
        // 90.67 + 4, cut to 104. The height is 200 - 5 - 20 = 175.
        EXPECT_EQ(Places()[1], (Place{104, 5, 90, 175}));
    }

    TEST_F(LayoutGroupTest, AGridTakesItsColumnsFromItsWidth)
    {
        Group.Layout = ELayout::Grid;
        Group.CellSize = {90, 40};
        Group.Spacing = {10, 10};
        for (int i = 0; i < 5; ++i)
            Add({1, 1});
        // Three cells of 90 with two gaps of 10 need 290 of the 300 pixels, so the fifth child is
        // second in the second row. With two columns it is first in the third row, at 2 * 50 =
        // 100.
        EXPECT_EQ(Places()[4], (Place{100, 50, 90, 40}));
        Group.Columns = 2;
        EXPECT_EQ(Places()[4], (Place{0, 100, 90, 40}));
        Group.FitsHeight = true;
        Places();
        // Three rows of 40 and two gaps of 10.
        EXPECT_EQ(Box.Height(), 140);
    }

    TEST_F(LayoutGroupTest, ATextAsksForTheHeightThatItsWidthNeeds)
    {
        Group.FitsHeight = true;
        auto& text = Add({1, 1}).GetObject();
        text.GetComponent<Image>()->Destroy();
        text.AddComponent<Text>().Content = "Веледра исчезнет вместе со снаряжением. Вернуть её будет нельзя.";
        const auto wide = Places()[0];
        Box.SetWidth(150);
        const auto narrow = Places()[0];
        EXPECT_EQ(narrow[2], 150);
        // At half the width the text breaks into more lines, so the height asked for must be
        // computed from the new width.
        EXPECT_GT(narrow[3], wide[3] * 3 / 2);
        EXPECT_EQ(static_cast<int>(Box.Height()), narrow[3]);
    }

    TEST_F(LayoutGroupTest, WhatItsChildrenAreIsKnownOneFrameLater)
    {
        auto& item = Add({50, 30});
        EXPECT_EQ(item.Area().Width(), 50);
        Frame();
        EXPECT_EQ(item.Area().Width(), 300);
    }
}
