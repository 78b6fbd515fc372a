/*
 * Checks where a rectangle's corners land on the screen as its anchors, offsets, parent or
 * transform change, and how many units a canvas gives to a screen. Each test starts with a fresh
 * Box in the middle and a small Inner within it, changes one of them and reads the corners back.
 * The expected numbers follow from these starting sizes, so a change to either plate shifts them.
 */
#include "platform/interface/Rectangle.h"

#include "platform/interface/TestScreen.h"
#include "platform/objects/Clone.h"

namespace Trelvane::Platform
{
    class RectangleTest : public TestScreen
    {
    protected:
        // Its lower left and upper right corner on the screen.
        static void ExpectCorners(const Rectangle& area, Vector2 lowerLeft, Vector2 upperRight)
        {
            const auto corners = area.Corners();
            EXPECT_EQ(corners[0], lowerLeft) << corners[0].X << " " << corners[0].Y;
            EXPECT_EQ(corners[2], upperRight) << corners[2].X << " " << corners[2].Y;
        }

        Rectangle& Box = Plate(Top, "Box", {0, 0}, {200, 100}).Area(); // 400 to 600, 200 to 300 on the screen
        Rectangle& Inner = Plate(Box.GetObject(), "Inner", {0, 0}, {20, 10}).Area();
    };

    TEST_F(RectangleTest, FollowsItsAnchors)
    {
        Inner.SetAnchor({1, 1});
        Inner.SetPivot({1, 1});
        Inner.SetPosition({-5, -5});
        ExpectCorners(Inner, {575, 285}, {595, 295});
        // Box now reaches from 350 to 650, so the corner Inner hangs on moves by 50, and 650 - 5
        // gives 645.
        Box.SetSize({300, 100});
        ExpectCorners(Inner, {625, 285}, {645, 295});
        // Fill takes margins counted inwards: 350 + 10 = 360 on the left, 650 - 30 = 620 on the
        // right. SetUpperRight below takes a signed offset instead, so -10 lies ten units inside.
        Inner.Fill({10, 20}, {30, 40});
        ExpectCorners(Inner, {360, 220}, {620, 260});
        Box.SetWidth(100);
        ExpectCorners(Inner, {460, 220}, {520, 260});
        EXPECT_EQ(Inner.Size(), (Vector2{60, 40}));
        Inner.SetUpperRight({-10, -40});
        ExpectCorners(Inner, {460, 220}, {540, 260});
        Inner.SetUpperRight({-30, -40});
        Inner.SetWidth(50); // its anchors stay
        // Inner's width is that of Box less a fixed amount, so ten more units turn 50 into 60.
        Box.SetWidth(110);
        EXPECT_EQ(Inner.Width(), 60);
    }

    TEST_F(RectangleTest, WhatMovesTheTransformMovesIt)
    {
        Inner.SetAnchor({0, 0});
        Inner.GetTransform().SetPosition({500, 250, 0}); // as a tween or a flying icon does
        EXPECT_EQ(Inner.Position(), (Vector2{100, 50}));
        // Inner stays 100 by 50 from the lower left corner, now at (300, 150), which puts its
        // middle at (400, 200).
        Box.SetSize({400, 200});
        ExpectCorners(Inner, {390, 195}, {410, 205});
    }

    TEST_F(RectangleTest, ACopyStaysWhereItWasPut)
    {
        const Vector3 place{450, 220, 0};
        const auto& copy = *Clone(&Inner, {.Parent = &Box.GetObject(), .Position = place});
        ExpectCorners(copy, {440, 215}, {460, 225});
    }

    TEST_F(RectangleTest, AnotherParentMeansOtherNumbersOrAnotherPlace)
    {
        auto& other = Plate(Top, "Other", {300, 0}, {100, 100}).Area(); // 750 to 850
        Inner.SetAnchor({0, 0});
        Inner.SetPosition({10, 5});
        Inner.GetObject().SetParent(&other.GetObject(), EPose::KeepLocal);
        EXPECT_EQ(Inner.Position(), (Vector2{10, 5}));
        ExpectCorners(Inner, {750, 200}, {770, 210});
        Inner.GetObject().SetParent(&Box.GetObject(), EPose::KeepWorld);
        ExpectCorners(Inner, {750, 200}, {770, 210});
        // Its middle is still at (760, 205) and Box begins at (400, 200), hence (360, 5).
        EXPECT_EQ(Inner.Position(), (Vector2{360, 5}));
    }

    TEST_F(RectangleTest, ACanvasCoversEveryScreen)
    {
        struct Case
        {
            Vector2 Reference;
            bool IsTurned;
            Vector2 Size;
        };
        auto& canvas = *Top.GetComponent<Canvas>();
        // The larger ratio of reference to screen counts: 1080 / 500 = 2.16 beats 1920 / 1000 =
        // 1.92, and 1000 * 2.16 gives 2160. Turned, the screen counts as 500 by 1000, and 800 /
        // 500 = 1.6 gives 800 by 1600.
        for (const auto& [reference, isTurned, size] :
             {Case{{1920, 1080}, false, {2160, 1080}}, Case{{800, 1024}, false, {2048, 1024}},
              Case{{800, 1024}, true, {800, 1600}}})
        {
            canvas.Reference = reference;
            canvas.IsTurned = isTurned;
            Frame();
            EXPECT_NEAR(canvas.Width(), size.X, 0.01f);
            EXPECT_NEAR(canvas.Height(), size.Y, 0.01f);
            for (const auto& corner : canvas.Area().Corners())
                EXPECT_TRUE((std::abs(corner.X) < 0.01f || std::abs(corner.X - 1000) < 0.01f) &&
                            (std::abs(corner.Y) < 0.01f || std::abs(corner.Y - 500) < 0.01f));
        }
        EXPECT_TRUE(Box.Contains({500, 250}));
    }

    TEST_F(RectangleTest, APageForBothShapesIsNeverSqueezed)
    {
        auto& canvas = *Top.GetComponent<Canvas>();
        canvas.Reference = {1080, 1080};
        // At 1024 by 768 the shorter side alone would give 1440 by 1080; here the width stays 1920
        // and the height grows.
        for (const auto& [screen, size] : {std::pair{Vector2{1280, 720}, Vector2{1920, 1080}},
                                           {{1024, 768}, {1920, 1440}},
                                           {{768, 1024}, {1080, 1440}},
                                           {{960, 1010}, {1313.964f, 1382.4f}}}) // a page of twelve hundred units fits
        {
            canvas.Fit(screen);
            EXPECT_NEAR(canvas.Width(), size.X, 0.01f);
            EXPECT_NEAR(canvas.Height(), size.Y, 0.01f);
        }
    }

    TEST_F(RectangleTest, AScaleOfNothingIsNotTouched)
    {
        Box.GetTransform().SetScale({1, 0, 1});
        EXPECT_FALSE(Box.Contains({500, 250}));
        Box.GetTransform().SetScale({-1, 1, 0}); // mirrored, and flat in depth
        EXPECT_TRUE(Box.Contains({500, 250}));
        EXPECT_FALSE(Box.Contains({300, 250}));
    }
}
