/*
 * Sends taps, drags and hovering through the interface and checks which widget hears what, and
 * when the world is told that a touch was not for it. Heard makes plates that write their events
 * into Notes, and Taken hands these over and clears them, so an expectation covers what came since
 * the last call. Positions count from the middle of a 1000 by 500 screen. Quick taps on one place
 * are judged by what the finger met there before, so tests that change what lies there call Rest
 * first, unless that judgement is what they test.
 */
#include <gmock/gmock.h>

#include "platform/interface/Button.h"
#include "platform/interface/IAllButtons.h"
#include "platform/interface/Mask.h"
#include "platform/interface/PointerTrigger.h"
#include "platform/interface/TestScreen.h"

namespace Trelvane::Platform
{
    using testing::ElementsAre;
    using testing::IsEmpty;

    class PointersTest : public TestScreen
    {
    protected:
        // A plate that writes down what happens to it.
        PointerTrigger& Heard(Object& parent, const std::string& name, Vector2 at, Vector2 size, bool isDragged = false)
        {
            auto& trigger = Plate(parent, name, at, size).GetObject().AddComponent<PointerTrigger>();
            const auto note = [this, name](const char* what)
            { return [this, name, what](const PointerEvent&) { Notes.push_back(name + what); }; };
            trigger.Down.Add(note(" down"));
            trigger.Up.Add(note(" up"));
            trigger.Click.Add(note(" click"));
            trigger.Exit.Add(note(" exit"));
            // Drag events are heard on request, because a plate without these handlers leaves a
            // drag to the one around it, as the row in ADraggedListIsNoPressedButton does.
            if (isDragged)
            {
                trigger.DragBegin.Add(note(" begins"));
                trigger.DragEnd.Add(note(" ends"));
            }
            return trigger;
        }

        std::vector<std::string> Taken() { return std::exchange(Notes, {}); }

        std::vector<std::string> Notes;
    };

    TEST_F(PointersTest, TheTopmostThatTakesTouchesGetsThem)
    {
        Heard(Top, "low", {0, 0}, {200, 200});
        auto& high = Heard(Top, "high", {50, 0}, {100, 100});
        Tap({50, 0});
        EXPECT_THAT(Taken(), ElementsAre("high down", "high up", "high click"));

        // Invisible is not absent.
        auto& image = *high.GetComponent<Image>();
        image.SetAlpha(0);
        Tap({50, 0});
        EXPECT_THAT(Taken(), ElementsAre("high down", "high up", "high click"));

        image.TakesTouches = false;
        // Gives the finger time, so that the next tap is not held back as a quick second one meant
        // for "high". The exit is noted although the finger has not moved.
        Rest();
        Tap({50, 0});
        EXPECT_THAT(Taken(), ElementsAre("high exit", "low down", "low up", "low click"));

        image.TakesTouches = true;
        // TakesTouches is on again, so it is the disabled image alone that lets the tap through.
        image.SetEnabled(false);
        Rest();
        Tap({50, 0});
        EXPECT_THAT(Taken(), ElementsAre("low down", "low up", "low click"));
    }

    TEST_F(PointersTest, GreaterCanvasesLieAbove)
    {
        Heard(Top, "first", {0, 0}, {100, 100});
        auto& other = Object::Create("Other").AddComponent<Canvas>();
        other.Reference = {1000, 500};
        // A lower order puts this canvas beneath the first, although it was created later. Its
        // reference size equals the screen, so the same coordinates fit both.
        other.Order = -1;
        Heard(other.GetObject(), "second", {0, 0}, {100, 100});
        Frame();
        Tap({0, 0});
        EXPECT_THAT(Taken(), ElementsAre("first down", "first up", "first click"));
        other.Order = 1;
        Rest();
        Tap({0, 0});
        EXPECT_THAT(Taken(), ElementsAre("first exit", "second down", "second up", "second click"));
    }

    TEST_F(PointersTest, APictureBelongsToTheWidgetAroundIt)
    {
        auto& outer = Heard(Top, "outer", {0, 0}, {100, 100});
        Plate(outer.GetObject(), "icon", {0, 0}, {20, 20});
        Press({0, 0});
        // The icon reaches 10 from the middle and the plate 50. Press and release hit different
        // pictures but the same trigger, and that makes a click.
        LetGo({40, 40}); // beside the icon, still the same widget
        EXPECT_THAT(Taken(), ElementsAre("outer down", "outer up", "outer click"));
        Press({0, 0});
        LetGo({200, 0});
        // Leaving the widget while pressed takes the click away, but the release is still told to
        // the one that was pressed.
        EXPECT_THAT(Taken(), ElementsAre("outer down", "outer exit", "outer up"));
    }

    TEST_F(PointersTest, ADraggedListIsNoPressedButton)
    {
        auto& list = Heard(Top, "list", {0, 0}, {200, 200}, true);
        Heard(list.GetObject(), "row", {0, 0}, {100, 40});
        Press({0, 0});
        Move({8, 0}); // no finger keeps still
        LetGo({8, 0});
        EXPECT_THAT(Taken(), ElementsAre("row down", "row up", "row click"));
        Press({0, 0});
        Move({10, 0});
        LetGo({10, 0});
        // At 10 pixels the press becomes a drag, where 8 were still a tap. The row is let go
        // without a click before the list begins.
        EXPECT_THAT(Taken(), ElementsAre("row down", "row up", "list begins", "list ends"));
        // 80 above the middle is on the list but outside the row, which reaches 20. There is no
        // tap to protect here, so 4 pixels are enough.
        Press({0, 80});
        Move({4, 80}); // where there is nothing to tap it follows at once
        EXPECT_THAT(Taken(), ElementsAre("row exit", "list down", "list begins"));
    }

    TEST_F(PointersTest, WhatIsCutOffIsNotTouched)
    {
        auto& view = Plate(Top, "view", {0, 0}, {100, 100});
        view.GetObject().AddComponent<Mask>();
        Heard(view.GetObject(), "row", {0, 0}, {100, 300});
        // The row reaches 150 upwards, but the mask cuts it off at 50.
        Tap({0, 120});
        EXPECT_THAT(Taken(), IsEmpty());
        Tap({0, 40});
        EXPECT_THAT(Taken(), ElementsAre("row down", "row up", "row click"));
    }

    TEST_F(PointersTest, ARestingMouseIsOverWhatHasMovedThere)
    {
        auto& row = Heard(Top, "row", {0, 0}, {100, 40});
        auto& next = Plate(Top, "next", {0, -40}, {100, 40}).GetObject().AddComponent<Button>();
        Frame();
        Move({0, 0});
        // Both go up by 40, which puts "next" under the resting mouse. No pointer event comes with
        // it, so the frame itself has to notice the change.
        for (auto* object : {&row.GetObject(), &next.GetObject()})
            object->GetTransform().Move({0, 40, 0}); // a list that was turned by the wheel
        Rest();
        EXPECT_THAT(Taken(), ElementsAre("row exit"));
        EXPECT_EQ(next.Image->Override, next.PressedSprite); // it is lit
        // Pointer 0 is a finger. Once it is used, the place where the mouse was last seen must no
        // longer light a button.
        for (const auto kind : {InputEvent::EKind::PointerDown, InputEvent::EKind::PointerUp})
            Play(kind, {0, 200}, 0);
        Rest();
        EXPECT_EQ(next.Image->Override, nullptr) << "he goes on by finger";
    }

    TEST_F(PointersTest, ALockKeepsEverythingAwayAndEndsByItself)
    {
        Heard(Top, "button", {0, 0}, {100, 100});
        Press({0, 0});
        Interface::LockFor(0.2f);
        Frame();
        // The lock ends a press that has already begun: the button is released and left, but not
        // clicked.
        EXPECT_THAT(Taken(), ElementsAre("button down", "button up", "button exit")); // no click
        Tap({0, 0});
        EXPECT_THAT(Taken(), IsEmpty());
        EXPECT_TRUE(Input::IsPointerOnInterface()); // nor does the world get the tap
        // Five frames are 0.25 seconds, more than the 0.2 of the lock.
        Frame(5);
        Tap({0, 0});
        EXPECT_THAT(Taken(), ElementsAre("button down", "button up", "button click"));
    }

    TEST_F(PointersTest, AHandlerMayRemoveItsWidget)
    {
        auto& trigger = Heard(Top, "button", {0, 0}, {100, 100});
        // Destroys the trigger while its own event is still being handed out. The note was added
        // first, so "down" is written; the up and the click must then find no target instead of a
        // dead object.
        trigger.Down.Add([&](const PointerEvent&) { trigger.GetObject().DestroyNow(); });
        Tap({0, 0});
        EXPECT_THAT(Taken(), ElementsAre("button down"));
    }

    TEST_F(PointersTest, TheWorldLearnsWhetherATapWasForIt)
    {
        Plate(Top, "panel", {0, 0}, {100, 100});
        std::vector<bool> wasOnInterface;
        Input::OnDown().Add([&](const Touch& touch) { wasOnInterface.push_back(touch.WasOnInterface); });
        Tap({0, 0});
        Tap({200, 0});
        EXPECT_THAT(wasOnInterface, ElementsAre(true, false));

        // A quick tap is over within a frame, and what it was for may be gone by then.
        for (const int pointer : {InputEvent::Mouse, 1})
        {
            Rest();
            auto& sign = Heard(Top, "sign", {200, 0}, {100, 100});
            sign.Click.Add([&](const PointerEvent&) { sign.GetObject().DestroyNow(); });
            // The screen position {700, 250} is {200, 0} from the middle, where the release
            // follows.
            Keys.Add({.Kind = InputEvent::EKind::PointerDown, .Pointer = pointer, .Position = {700, 250}});
            Play(InputEvent::EKind::PointerUp, {200, 0}, pointer);
            EXPECT_TRUE(wasOnInterface.back()) << pointer;
        }
        Rest();
        Tap({200, 0});
        EXPECT_FALSE(wasOnInterface.back());
    }

    // The first tap removes "above" and uncovers "below". A second tap soon after, at nearly the
    // same place, was meant for what is gone, so neither "below" nor the world may get it. Once
    // some time has passed, the finger means what is there now.
    TEST_F(PointersTest, AQuickSecondTapIsOnlyForWhatTheFirstHasHit)
    {
        std::vector<bool> wasForWorld;
        Input::OnDown().Add([&](const Touch& touch) { wasForWorld.push_back(!touch.WasOnInterface); });
        auto& below = Heard(Top, "below", {0, 0}, {100, 100});
        auto& above = Heard(Top, "above", {0, 0}, {100, 100});
        above.Click.Add([&](const PointerEvent&) { above.SetActive(false); });
        Tap({0, 0});
        Frame(4);
        Taken();
        Tap({10, 0}); // no finger hits the same pixel twice
        // Four frames after the first tap it is still too early, and the 10 pixels between the
        // taps do not make it another place.
        EXPECT_THAT(Taken(), IsEmpty());
        Frame(3);
        Tap({0, 0}); // he taps on, and means what is there now
        EXPECT_THAT(Taken(), ElementsAre("below down", "below up", "below click"));
        Tap({0, 0}); // it has stayed
        EXPECT_THAT(Taken(), ElementsAre("below down", "below up", "below click"));

        below.SetActive(false);
        Tap({0, 0});
        // With nothing left under the finger the tap must not fall through to the world either,
        // not until it has rested.
        EXPECT_FALSE(wasForWorld.back());
        Rest();
        Tap({0, 0});
        EXPECT_TRUE(wasForWorld.back());
        below.SetActive(true); // it comes by itself, where he taps the world
        Tap({0, 0});
        // The same holds the other way round: a widget that appears where the world was just
        // tapped does not get the next quick tap.
        EXPECT_THAT(Taken(), IsEmpty());
    }

    TEST_F(PointersTest, NeighboursMayBeTappedAsFastAsHeCan)
    {
        Heard(Top, "less", {-50, 0}, {100, 100});
        Heard(Top, "more", {50, 0}, {100, 100});
        Tap({-5, 0});
        Taken();
        // Just 10 pixels from the first tap, but on another button. "more" was there all the time,
        // so a fast tap on it is meant and counts at once.
        Tap({5, 0});
        EXPECT_THAT(Taken(), ElementsAre("less exit", "more down", "more up", "more click"));
    }

    TEST_F(PointersTest, ATapIsWhatTheFingerWasPutDownOn)
    {
        auto& below = Heard(Top, "below", {0, 0}, {100, 100});
        auto& ring = Plate(Top, "ring", {0, 0}, {100, 100}); // it acts at the press, and is gone at the release
        Press({0, 0});
        // The ring goes while the finger is still down. The tap belongs to the ring, so "below",
        // which the release uncovers, must not get the next quick one.
        ring.GetObject().DestroyNow();
        Frame(2);
        LetGo({0, 0});
        Taken();
        Tap({0, 0});
        EXPECT_THAT(Taken(), IsEmpty());

        Rest();
        // The opposite case: a window appears on top during the press, and it must not take the
        // quick tap that follows the release.
        below.Down.Add([&](const PointerEvent&) { Heard(Top, "window", {0, 0}, {200, 200}); });
        Press({0, 0});
        Frame(2);
        LetGo({0, 0});
        Taken();
        Tap({0, 0});
        EXPECT_THAT(Taken(), IsEmpty());
    }

    TEST_F(PointersTest, AFingerThatRollsOntoAButtonMayTapItAtOnce)
    {
        Heard(Top, "button", {50, 0}, {100, 100});
        Plate(Top, "plate", {-50, 0}, {100, 100});
        Heard(Top, "neighbour", {50, 100}, {100, 100});
        // The button covers x from 0 to 100 and y from -50 to 50. One start is on the plate to its
        // left, the other on the neighbour above, and both end at {5, 45} on the button. It was
        // there before the press, so nothing holds the next tap back.
        for (const Vector2 start : {Vector2{-5, 0}, Vector2{5, 55}})
        {
            Rest();
            Press(start);
            Move({5, 45});
            LetGo({5, 45});
            Taken();
            Tap({5, 45});
            EXPECT_THAT(Taken(), ElementsAre("button down", "button up", "button click")) << start.X;
        }
    }

    TEST_F(PointersTest, OtherButtonsOfTheMousePressOnlyWhoAsksForThem)
    {
        // Has no members: being on the object is what asks for the other buttons.
        struct Asks : Component, IAllButtons
        {
        };
        auto& list = Heard(Top, "list", {0, 0}, {200, 200}, true);
        auto& row = Heard(list.GetObject(), "row", {0, 0}, {100, 40});
        const auto drag = [this](int button)
        {
            const auto play = [&](InputEvent::EKind kind, Vector2 at)
            {
                Keys.Add({.Kind = kind, .Button = button, .Position = at});
                Frame();
            };
            play(InputEvent::EKind::PointerDown, {500, 250});
            // The press counts as being on the interface even if no widget takes it, so that the
            // world does not act on it.
            EXPECT_TRUE(Input::IsPointerOnInterface());
            play(InputEvent::EKind::PointerUp, {500, 250});
            play(InputEvent::EKind::PointerDown, {500, 250});
            play(InputEvent::EKind::PointerMove, {540, 250});
            play(InputEvent::EKind::PointerUp, {540, 250});
            return Taken();
        };
        EXPECT_THAT(drag(1), IsEmpty());
        EXPECT_THAT(drag(2), IsEmpty());
        row.GetObject().AddComponent<Asks>();
        // The second three notes are from the press that moved 40 pixels. It is still on the row,
        // which reaches 50, so it ends in a click and starts no drag of the list.
        EXPECT_THAT(drag(1), ElementsAre("row down", "row up", "row click", "row down", "row up", "row click"));
    }

    TEST_F(PointersTest, WhatIsDraggedCanBeDropped)
    {
        struct Box : Component, IDropHandler
        {
            void OnDrop(const PointerEvent& event) override { Got = event.Dragged ? event.Dragged->Name : "nothing"; }
            std::string Got;
        };
        auto& box = Plate(Top, "box", {200, 0}, {100, 100}).GetObject().AddComponent<Box>();
        auto& coin = Heard(Top, "coin", {0, 0}, {40, 40}, true);
        coin.Drag.Add([&](const PointerEvent& event) { coin.GetTransform().Move({event.Delta.X, event.Delta.Y, 0}); });
        coin.GetComponent<Image>()->TakesTouches = true;
        // The coin follows the finger and would always be the topmost thing under it. It has to
        // let touches through while dragged, or the box beneath would never be found for the drop.
        coin.DragBegin.Add([&](const PointerEvent&) { coin.GetComponent<Image>()->TakesTouches = false; });
        Press({10, 0});
        Move({100, 20});
        Move({210, 0});
        LetGo({210, 0});
        EXPECT_EQ(box.Got, "coin");
        // The finger went from 10 to 210, and the coin moved by the full 200. The distance covered
        // before the drag began is not lost.
        EXPECT_EQ(coin.GetComponent<Rectangle>()->Position(), (Vector2{200, 0}));
    }

    TEST_F(PointersTest, AHeldButtonRepeats)
    {
        auto& button = Plate(Top, "more", {0, 0}, {100, 100}).GetObject().AddComponent<Button>();
        button.Repeats = true;
        int downs = 0, clicks = 0;
        button.OnDown.Add([&] { ++downs; });
        button.OnClick.Add([&] { ++clicks; });
        Press({0, 0});
        EXPECT_EQ(downs, 1);
        Frame(8); // 0.4 s
        EXPECT_EQ(downs, 1);
        Frame(8); // 0.8 s
        // The repeats start somewhere after 0.4 seconds. The tolerance of one allows for how they
        // fall into the frames.
        EXPECT_NEAR(downs, 4, 1);
        LetGo({0, 0});
        const int before = downs;
        Frame(10);
        EXPECT_EQ(downs, before);
        // However often the button repeated, letting go makes one click.
        EXPECT_EQ(clicks, 1);

        button.SetInteractable(false);
        Tap({0, 0});
        // A button that is not interactable refuses a click from code as well as from a finger.
        button.Click();
        EXPECT_EQ(clicks, 1);
    }
}
