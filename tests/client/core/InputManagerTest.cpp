/*
 * Sends presses, moves and wheel steps to the input manager, partly through the screen's event
 * queue and partly by calling its handlers, and counts what comes out as click, drag, pinch or
 * zoom. The hard part is telling these apart when several fingers are down or an end never
 * arrives. The manager reports through static handlers, which the fixture sets and clears around
 * each test.
 */
#include "client/core/InputManager.h"

#include <numeric>

#include "platform/interface/Button.h"
#include "platform/interface/TestScreen.h"

namespace Trelvane::Client
{
    namespace
    {
        using Kind = InputEvent::EKind;
        using Point = Vector2;

        struct InputManagerTest : TestScreen
        {
            InputManager& Manager = Plate(Top, "Land", {0, 0}, {1000, 500}).GetObject().AddComponent<InputManager>();
            std::vector<float> Zooms;
            int Clicks = 0, Drags = 0, Pinches = 0;

            InputManagerTest()
            {
                InputManager::OnZoom.Set([this](float zoom) { Zooms.push_back(zoom); });
                InputManager::OnPointerClickHandler.Set([this](Point) { ++Clicks; });
                InputManager::OnDragHandler.Set([this](Point) { ++Drags; });
                InputManager::OnPinch.Set([this] { ++Pinches; });
            }
            // The handlers are static and hold this fixture's address; left in place, they would
            // be called after it is gone.
            ~InputManagerTest() override
            {
                InputManager::OnZoom.Clear();
                InputManager::OnPointerClickHandler.Clear();
                InputManager::OnDragHandler.Clear();
                InputManager::OnPinch.Clear();
            }

            // Queues the whole list before the frame runs, so events given together are seen as
            // simultaneous, and those in separate calls as successive.
            void Frame(const std::vector<InputEvent>& events)
            {
                for (const auto& event : events)
                    Keys.Add(event);
                TestScreen::Frame();
            }
        };
    }

    TEST_F(InputManagerTest, AFingerThatSlipsALittleStillClicks)
    {
        // Eight units are still a slip and ten are a drag. The shorter way must come first, since
        // the drags are counted over both strokes.
        for (const float way : {8.0f, 10.0f})
        {
            Press({50, 60});
            Move({50 + way, 60});
            LetGo({50 + way, 60});
            EXPECT_EQ(Drags > 0, way > 9);
        }
        EXPECT_EQ(Clicks, 1);
    }

    // A window has opened under the finger, and got the end of the drag.
    TEST_F(InputManagerTest, ADragWithoutAnEndTakesNoTap)
    {
        Manager.OnDrag({.Position = {20, 0}});
        // A new press starts afresh: the drag left open before it must not swallow this click.
        Manager.OnPointerDown({});
        Manager.OnPointerClick({});
        EXPECT_EQ(Clicks, 1);

        Manager.OnDrag({.Pointer = 1, .Position = {20, 0}}); // another screen has come
        // Switching the object off and on has to forget the open drag of finger 1, or the tap
        // would be lost.
        Manager.GetObject().SetActive(false);
        Manager.GetObject().SetActive(true);
        Tap({0, 0});
        EXPECT_EQ(Clicks, 2);
    }

    TEST_F(InputManagerTest, FingersDragEachForItself)
    {
        const PointerEvent first{.Pointer = 0, .Position = {20, 0}}, second{.Pointer = 1, .Position = {20, 0}};
        Manager.OnPointerDown(first);
        Manager.OnPointerDown(second);
        Manager.OnDrag(first);
        EXPECT_EQ(Drags, 1);
        Manager.OnDrag(second);
        // The click of a lifted finger comes before the end of its drag, so the drag must still be
        // known then. Ending the first finger's drag must not clear the second's, whose click
        // would otherwise count.
        for (const auto& finger : {first, second}) // as they are lifted
        {
            Manager.OnPointerClick(finger);
            Manager.OnDragEnd(finger);
        }
        EXPECT_EQ(Clicks, 0);
    }

    TEST_F(InputManagerTest, AThumbThatRestsOnTheLandLeavesPressesToAnotherFinger)
    {
        Frame({{.Kind = Kind::PointerDown, .Pointer = 0, .Position = {100, 100}}});
        Frame({{.Kind = Kind::PointerMove, .Pointer = 0, .Position = {150, 100}}}); // it has turned the view
        // The resting finger trembles by 2 units in the same frame as the new press. That is
        // neither another drag nor a pinch, and the pointer position has to be that of the new
        // finger.
        Frame({{.Kind = Kind::PointerDown, .Pointer = 1, .Position = {300, 100}},
               {.Kind = Kind::PointerMove, .Pointer = 0, .Position = {152, 100}}}); // no finger keeps still
        EXPECT_EQ(Drags, 1);
        EXPECT_EQ(Pinches, 0);
        EXPECT_EQ(InputManager::PointerPosition, Point(300, 100));
        // Now the second finger has gone 30 units as well, and the pair becomes a pinch.
        Frame({{.Kind = Kind::PointerMove, .Pointer = 1, .Position = {330, 100}}});
        EXPECT_EQ(Pinches, 1);
    }

    // A touchpad sends equal steps in successive frames.
    TEST_F(InputManagerTest, EachStepOfTheWheelCounts)
    {
        // Three steps of -1 must add up to 60, 20 for each. A manager that reacted only to a
        // changed wheel value would count the first alone.
        for (const float step : {-1.0F, 1.0F})
        {
            Zooms.clear();
            for (int frame = 0; frame < 3; ++frame)
                Frame({{.Kind = Kind::Wheel, .Amount = step}});
            Frame({});
            EXPECT_NEAR(std::accumulate(Zooms.begin(), Zooms.end(), 0.0F), -60 * step, 0.01F);
            // The frame without a step reports zero, which ends the zoom.
            EXPECT_EQ(Zooms.back(), 0);
        }
    }

    TEST_F(InputManagerTest, FingersAndTheWheelZoom)
    {
        Frame({{.Kind = Kind::PointerDown, .Pointer = 0, .Position = {100, 100}},
               {.Kind = Kind::PointerDown, .Pointer = 1, .Position = {200, 100}}});
        Frame({{.Kind = Kind::PointerMove, .Pointer = 1, .Position = {205, 100}}}); // apart: nearer
        // The distance grows from 100 to 105, reported as -5; the zero belongs to the frame in
        // which both fingers came down.
        EXPECT_EQ(Zooms, (std::vector<float>{0, -5}));
        Frame({{.Kind = Kind::PointerMove, .Pointer = 1, .Position = {250, 100}}});
        // The fingers leave one after the other, and the one that stays moves on from 250 to 280.
        // It still belongs to the pinch, so this is no drag, and neither release is a click.
        Frame({{.Kind = Kind::PointerUp, .Pointer = 0, .Position = {100, 100}}});
        Frame({{.Kind = Kind::PointerUp, .Pointer = 1, .Position = {280, 100}}});
        EXPECT_EQ(Drags, 0) << "the view would turn";
        EXPECT_EQ(Clicks, 0) << "the hero would go there";
        EXPECT_TRUE(Manager.IsPinched()) << "nor does the sign of where he goes";
        // The mark of the pinch outlasts the fingers and is taken away by the next press, which
        // clicks as usual.
        Tap({100, 100});
        EXPECT_FALSE(Manager.IsPinched());
        EXPECT_EQ(Clicks, 1);

        Zooms.clear();
        Plate(Top, "Stick", {0, 0}, {50, 50}).GetObject().AddComponent<Button>();
        // The first finger lands on the button, so just one is left on the land and their distance
        // means nothing.
        Frame({{.Kind = Kind::PointerDown, .Pointer = 0, .Position = {500, 250}},
               {.Kind = Kind::PointerDown, .Pointer = 1, .Position = {200, 100}}});
        Frame({{.Kind = Kind::PointerMove, .Pointer = 1, .Position = {230, 100}}});
        Frame({{.Kind = Kind::PointerUp, .Pointer = 0}, {.Kind = Kind::PointerUp, .Pointer = 1}});
        EXPECT_TRUE(Zooms.empty()) << "the view is turned while the hero runs";

        Frame({{.Kind = Kind::Wheel, .Amount = -1}});
        Frame({});
        Frame({});
        // Three frames give two reports: the step, positive for a wheel amount of -1, and a
        // closing zero. The third frame is silent.
        ASSERT_EQ(Zooms.size(), 2u);
        EXPECT_GT(Zooms[0], 0);
        EXPECT_EQ(Zooms[1], 0);
    }
}
