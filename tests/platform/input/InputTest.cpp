/*
 * Feeds made-up events into an Input and checks what its static queries say about keys, pointers,
 * zoom, axes and drags. Play is the way in: it queues a list of events and runs one frame over
 * them, so the queries between two calls describe that single frame. What is held or pressed
 * carries over from one Play to the next within a test.
 */
#include "platform/input/Input.h"

#include <gmock/gmock.h>

namespace Trelvane::Platform
{
    using EKind = InputEvent::EKind;
    using testing::ElementsAre;

    class InputTest : public testing::Test
    {
    protected:
        void Play(std::vector<InputEvent> events)
        {
            // Events go in before BeginFrame, so all of them belong to this frame, in the order of
            // the list.
            for (auto& event : events)
                Keys.Add(std::move(event));
            Keys.BeginFrame({1000, 500});
            Keys.EndFrame([](int) { return false; });
        }
        static InputEvent Finger(EKind kind, int number, Vector2 at)
        {
            return {.Kind = kind, .Pointer = number, .Position = at};
        }
        static InputEvent Key(EKind kind, EKey key) { return {.Kind = kind, .Key = key}; }

        Input Keys;
    };

    TEST_F(InputTest, KeysAreNewForOneFrame)
    {
        Play({Key(EKind::KeyDown, EKey::Q), Key(EKind::KeyDown, EKey::Q)});
        EXPECT_TRUE(Input::WentDown(EKey::Q) && Input::IsHeld(EKey::Q) && Input::AnythingPressed());
        Play({Key(EKind::KeyDown, EKey::Q)}); // the system repeats it
        EXPECT_TRUE(!Input::WentDown(EKey::Q) && Input::IsHeld(EKey::Q) && !Input::AnythingPressed());
        // Losing the focus lets go of held keys. Otherwise Q would stay held for good, as its
        // KeyUp never arrives.
        Play({{.Kind = EKind::FocusLost}}); // nobody will tell of its release
        EXPECT_TRUE(Input::WentUp(EKey::Q) && !Input::IsHeld(EKey::Q));
        // Down and up in one frame: both are reported, though the key is no longer held when the
        // queries run.
        Play({Key(EKind::KeyDown, EKey::Escape), Key(EKind::KeyUp, EKey::Escape)});
        EXPECT_TRUE(Input::WentDown(EKey::Escape) && Input::WentUp(EKey::Escape) && !Input::IsHeld(EKey::Escape));
    }

    TEST_F(InputTest, ATapWithinOneFrameIsSeen)
    {
        Play({Finger(EKind::PointerDown, 0, {10, 10}), Finger(EKind::PointerUp, 0, {10, 10})});
        EXPECT_TRUE(Input::PointerWentDown() && Input::PointerWentUp());
        EXPECT_EQ(Input::PointerPosition(), (Vector2{10, 10}));
        Play({});
        EXPECT_FALSE(Input::PointerWentDown() || Input::IsPointerHeld() || Input::PointerWentUp());
    }

    TEST_F(InputTest, OnlyTheLeftButtonIsThePrimaryPointer)
    {
        for (const int button : {0, 1, 2})
        {
            Play({{.Kind = EKind::PointerDown, .Button = button}});
            EXPECT_EQ(Input::PointerWentDown(), button == 0);
            // Being held counts for all three buttons; going down and up counts for button 0
            // alone.
            EXPECT_TRUE(Input::IsPointerHeld());
            Play({{.Kind = EKind::PointerUp, .Button = button}});
            EXPECT_EQ(Input::PointerWentUp(), button == 0);
        }
    }

    TEST_F(InputTest, TwoFingersAndTheWheelZoom)
    {
        Play({Finger(EKind::PointerDown, 0, {100, 100}), Finger(EKind::PointerDown, 1, {200, 100})});
        EXPECT_EQ(Input::Zoom(), 0);
        // The fingers go from 100 to 150 pixels apart. 50 of the 500 pixels of height are a tenth,
        // and that is a zoom of 1.
        Play({Finger(EKind::PointerMove, 1, {250, 100})}); // a tenth of the screen's height
        EXPECT_NEAR(Input::Zoom(), 1, 0.001f);
        Play({Finger(EKind::PointerUp, 0, {100, 100}), Finger(EKind::PointerMove, 1, {400, 100})});
        Play({{.Kind = EKind::Wheel, .Amount = -2}});
        // The wheel's amount is the zoom as it stands, and the scroll axis is a tenth of it: -2
        // gives -0.2.
        EXPECT_EQ(Input::Zoom(), -2);
        EXPECT_FLOAT_EQ(Input::Axis("Mouse ScrollWheel"), -0.2f);
    }

    TEST_F(InputTest, AStickAndKeysMoveTheSameAxes)
    {
        Input::SetAxis("Horizontal", 0.4f);
        EXPECT_FLOAT_EQ(Input::Axis("Horizontal"), 0.4f);
        // A held key outweighs the stick: the axis becomes 1, neither 0.4 nor 1.4.
        Play({Key(EKind::KeyDown, EKey::Right), Key(EKind::KeyDown, EKey::S)});
        EXPECT_EQ(Input::Axis("Horizontal"), 1);
        EXPECT_EQ(Input::Axis("Vertical"), -1);
        EXPECT_EQ(Input::Axis("Unknown"), 0);
    }

    TEST_F(InputTest, ADragBeginsAfterThreePixels)
    {
        std::vector<float> ways;
        Input::OnDrag().Add([&](const Touch& touch) { ways.push_back(touch.Delta.X); });
        Play({Finger(EKind::PointerDown, 0, {0, 0})});
        Play({Finger(EKind::PointerMove, 0, {2, 0})});
        Play({Finger(EKind::PointerMove, 0, {5, 0})});
        Play({});
        Play({Finger(EKind::PointerMove, 0, {4, 0}), Finger(EKind::PointerMove, 0, {1, 0})});
        // The move to 2 is too short to report. The move to 5 gives 3, counted from the previous
        // frame and not from the press. The still frame gives nothing, and the two moves of the
        // last frame become one step from 5 to 1.
        EXPECT_THAT(ways, ElementsAre(3, -4));
    }
}
