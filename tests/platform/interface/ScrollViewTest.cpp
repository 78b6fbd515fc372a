/*
 * Drives a scroll view through queued pointer and wheel events and checks where its content comes
 * to rest. The fixture fills a view 100 units high with ten rows of 50, so the content's Y runs
 * from 0 at the upper end to 400 at the lower one, while VerticalPosition runs from 1 to 0. Events
 * pass through the frame loop, so flings, returns and snapping need further frames before their
 * result can be read; the setters and ScrollTo show theirs at once. Nested lists, sliders and
 * buttons test who gets a pull that several widgets could take.
 */
#include <gmock/gmock.h>

#include "platform/interface/Button.h"
#include "platform/interface/ScrollView.h"
#include "platform/interface/Slider.h"
#include "platform/interface/SnapList.h"
#include "platform/interface/TestScreen.h"
#include "platform/interface/Widgets.h"

namespace Trelvane::Platform
{
    using testing::ElementsAre;

    class ScrollViewTest : public TestScreen
    {
    protected:
        ScrollViewTest()
        {
            View.GetComponent<Rectangle>()->SetSize({200, 100});
            // Without gaps, row n begins exactly 50 * n below the content's upper edge, which the
            // numbers in the tests rely on.
            View.Content->GetComponent<LayoutGroup>()->Spacing = {};
            for (int i = 0; i < 10; ++i)
                Row();
            Frame(2);
        }

        void Row() { Plate(View.Content->GetObject(), "Row", {0, 0}, {200, 50}); }

        // The event carries no place of its own, so the pointer has to be over the list
        // beforehand. A negative amount turns towards the lower end.
        void Turn(float wheel)
        {
            Keys.Add({.Kind = InputEvent::EKind::Wheel, .Amount = wheel});
            Frame();
        }

        float TopRow() const { return -(View.Content->Position().Y) / 50; } // negative: below the upper edge

        // Made after the base class has built Top and before the constructor's body, which fills
        // it.
        ScrollView& View = Widgets::AddScrollView(Top, "View");
    };

    TEST_F(ScrollViewTest, PositionCountsFromTheLowerEnd)
    {
        EXPECT_EQ(View.VerticalPosition(), 1);
        View.SetVerticalPosition(0.5f);
        EXPECT_EQ(View.Content->Position(), (Vector2{0, 200}));
        View.ScrollToEnd();
        EXPECT_EQ(View.VerticalPosition(), 0);
        // The content is 550 high now, but the list keeps its place at 400 and doesn't follow the
        // new end at 450.
        Row(); // the end has moved away
        Frame();
        EXPECT_EQ(View.Content->Position(), (Vector2{0, 400}));
        // The row is brought to the middle of the view: its own middle lies at 4 * 50 + 25 = 225,
        // less half the view's height, 50, gives 175. For the first row this would be -25, which
        // is held at the upper end.
        View.ScrollTo(*View.Content->GetObject().Child(4));
        EXPECT_EQ(View.Content->Position(), (Vector2{0, 175}));
        View.ScrollTo(*View.Content->GetObject().Child(0));
        EXPECT_EQ(View.VerticalPosition(), 1);

        View.ScrollToEnd();
        for (int row = 1; row < View.Content->GetObject().ChildCount(); ++row)
            View.Content->GetObject().Child(row)->SetActive(false);
        // No frame has run since the rows went, so the height has to be measured anew here. A
        // single row of 50 in a view of 100 leaves nothing to scroll.
        View.ScrollToEnd();
        EXPECT_EQ(View.Content->Position(), Vector2{}) << "what is left fits into the view";
    }

    TEST_F(ScrollViewTest, AFlingRunsOutAndStopsAtTheEnd)
    {
        int changes = 0;
        View.OnChange.Add([&](Vector2) { ++changes; });
        Press({0, 0});
        Move({0, 20});
        Move({0, 40});
        EXPECT_EQ(View.Content->Position().Y, 40);
        LetGo({0, 40});
        const float atRelease = View.Content->Position().Y;
        Frame(3);
        EXPECT_GT(View.Content->Position().Y, atRelease);
        Frame(100);
        EXPECT_EQ(View.Velocity(), Vector2{});
        EXPECT_GT(changes, 3);

        // Fast enough to run far past the 400 there are, so it is the end that stops it and not
        // the slowing down.
        View.SetVelocity({0, 5000});
        Frame(100);
        EXPECT_EQ(View.VerticalPosition(), 0);
        EXPECT_NEAR(View.Content->Position().Y, 400, 0.01f);
    }

    TEST_F(ScrollViewTest, AFlickIsAsStrongAtEachFrameRate)
    {
        constexpr float speed = 600, seconds = 0.1F;
        for (const int pace : {20, 30, 60})
        {
            View.SetVerticalPosition(1);
            Rest();
            const float frame = 1 / static_cast<float>(pace);
            Press({0, 0});
            // Half a frame of slack keeps rounding in the summed time from dropping the last step:
            // 2, 3 and 6 frames for the three rates.
            for (float time = frame; time < seconds + frame / 2; time += frame)
            {
                // Added directly and not through Move, which would run a frame of the loop's usual
                // length. The place is therefore in screen pixels, with the middle at (500, 250).
                Keys.Add({.Kind = InputEvent::EKind::PointerMove, .Position = {500, 250 + speed * time}});
                Loop.RunFrame(frame);
            }
            // 570 units per second, give or take 10, at every rate.
            EXPECT_NEAR(View.Velocity().Y, 0.95F * speed, 10) << pace;
            LetGo({0, speed * seconds});
        }
    }

    TEST_F(ScrollViewTest, APressOnAListThatRunsOnlyStopsIt)
    {
        int clicks = 0;
        // Each row gets a button, as how far the list has run decides which one lies under the
        // pointer.
        for (const auto& row : View.Content->GetObject().Children())
            row->AddComponent<Button>().OnClick.Add([&] { ++clicks; });
        View.SetVelocity({0, 300});
        Frame(2);
        Press({0, 0});
        const float stopped = View.Content->Position().Y;
        LetGo({0, 0});
        Frame();
        EXPECT_EQ(View.Content->Position().Y, stopped);
        EXPECT_EQ(clicks, 0);
        Tap({0, 0});
        EXPECT_EQ(clicks, 1);

        View.SetVelocity({0, 300});
        // Going inactive has to end the run. Otherwise the tap below would only stop the list and
        // not count as a click.
        View.SetActive(false);
        View.SetActive(true);
        Rest();
        Tap({0, 0});
        EXPECT_EQ(clicks, 2) << "its page was closed meanwhile";
    }

    TEST_F(ScrollViewTest, AListWithNothingToScrollLeavesThatToTheOneAroundIt)
    {
        auto& inner = Widgets::AddScrollView(*View.Content->GetObject().Child(0), "Inner");
        inner.GetComponent<Rectangle>()->SetSize({200, 50});
        for (const bool isLong : {false, true})
        {
            // Each pass adds a row: the first one, 40 high, fits into the inner view of 50, while
            // two need at least 80 and make it scroll.
            Plate(inner.Content->GetObject(), "Row", {0, 0}, {200, 40});
            View.SetVerticalPosition(1);
            Frame(2);
            Move({0, 25});
            Turn(-0.1F);
            EXPECT_EQ(View.Content->Position().Y > 1, !isLong);
            EXPECT_EQ(inner.Content->Position().Y > 1, isLong);
            Press({0, 25});
            Move({0, 35});
            // The drag alone brings 10 units, and the turn of the wheel before it has already
            // moved the same list a little.
            EXPECT_EQ(View.Content->Position().Y > 10, !isLong);
            LetGo({0, 35});
            View.Stop();
        }
    }

    TEST_F(ScrollViewTest, PulledBeyondItsEndItComesBack)
    {
        Press({0, 0});
        Move({0, -10});
        Move({0, -50});
        EXPECT_LT(View.Content->Position().Y, -20); // it follows, but not all the way
        EXPECT_GT(View.Content->Position().Y, -40);
        LetGo({0, -50});
        // Takes away the speed of the pull, so that only the return from beyond the end can move
        // the list.
        View.Stop();
        Frame(40);
        EXPECT_NEAR(View.Content->Position().Y, 0, 0.01f);
    }

    // As when a fight closes its window.
    TEST_F(ScrollViewTest, AListThatGoesFromUnderTheFingerComesBackAtRest)
    {
        Press({0, 0});
        Move({0, -10});
        Move({0, -50});
        View.SetActive(false);
        // The release comes while the view is inactive, so the view must not count on seeing it to
        // end the drag.
        LetGo({0, -50});
        View.SetActive(true);
        Frame(40);
        EXPECT_NEAR(View.Content->Position().Y, 0, 0.01f);
    }

    TEST_F(ScrollViewTest, WhoPullsAcrossASliderInItMovesTheList)
    {
        constexpr float before = 0.9F;
        const struct
        {
            const char* Pull;
            Vector2 Way;
            bool MovesList;
        } pulls[]{{"across", {10, 40}, true}, {"along", {-60, 10}, false}};
        auto& slider = Widgets::Add<Slider>(*View.Content->GetObject().Child(1), "Volume");
        slider.GetComponent<Rectangle>()->SetSize({200, 50});
        for (const auto& [pull, way, movesList] : pulls)
        {
            SCOPED_TRACE(pull);
            View.SetVerticalPosition(1);
            slider.SetValue(before);
            Rest();
            // On the second row, whose middle is 25 below that of the view. It lies left of the
            // slider's middle, far from 0.9, so a slider that took the pull would show another
            // value.
            const Vector2 start{-20, -25};
            Press(start);
            Move(start + way / 2);
            Move(start + way);
            EXPECT_EQ(slider.Value() == before, movesList);
            EXPECT_NEAR(View.Content->Position().Y, movesList ? way.Y : 0, 0.01F);
            LetGo(start + way);
            Frame(100);
            EXPECT_EQ(View.Velocity(), Vector2{}) << "it has been let go";
        }
    }

    // On a touchpad the pointer rests while one scrolls.
    TEST_F(ScrollViewTest, TheWheelTurnsAListThatHasComeUnderARestingPointer)
    {
        View.SetActive(false);
        Move({0, 0});
        View.SetActive(true);
        Turn(-1);
        EXPECT_GT(View.Content->Position().Y, 0);
    }

    TEST_F(ScrollViewTest, ASnappingListSettlesOnARow)
    {
        auto& list = View.GetObject().AddComponent<SnapList>();
        std::vector<int> settled;
        list.OnSettle.Add([&](int row) { settled.push_back(row); });
        int arrivals = 0;
        // Row n rests in the middle at 50 * n - 25, so the first one at -25, beyond where ScrollTo
        // would stop. This arrival calls the function given here but adds nothing to settled.
        list.Show(0, [&] { ++arrivals; });
        Frame(40);
        EXPECT_EQ(arrivals, 1);
        EXPECT_NEAR(View.Content->Position().Y, -25, 0.5f); // the first row in the middle
        Press({0, 0});
        Move({0, 30});
        Move({0, 70});
        // Pulled by 70 from -25 the content is near 45, closer to row 1 at 25 than to row 2 at 75.
        LetGo({0, 70});
        Frame(40);
        EXPECT_THAT(settled, ElementsAre(1));
        EXPECT_EQ(list.Row(), 1);
        EXPECT_NEAR(View.Content->Position().Y, 25, 0.5f);
        list.Jump(5);
        EXPECT_NEAR(View.Content->Position().Y, 225, 0.5f);
        Move({0, 0});
        Turn(1);
        // A turn during the move adds no second step: from row 5 the list goes to 4 and not to 3.
        Turn(1); // it still moves
        Frame(40);
        EXPECT_EQ(list.Row(), 4);
        EXPECT_NEAR(View.Content->Position().Y, 175, 0.5f);
        // Three parts add up to -0.6 and leave row 4 in place. Sixty add up to -12, yet count as
        // one swipe and move the list a single row.
        for (const int parts : {3, 60}) // a touchpad's slip, and its swipe
        {
            for (int part = 0; part < parts; ++part)
                Turn(-0.2F);
            Frame(40);
            EXPECT_EQ(list.Row(), parts == 3 ? 4 : 5);
            EXPECT_NEAR(View.Content->Position().Y, parts == 3 ? 175 : 225, 0.5F);
        }
    }
}
