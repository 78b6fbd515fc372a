/*
 * Drives the widgets with simulated fingers and keys and checks their values, their handlers and
 * what they show. Positions given to Tap, Press and Move count from the middle of a 1000 by 500
 * screen, while Corners gives screen pixels, so tests that aim at a part subtract {500, 250}. A
 * frame lasts a twentieth of a second. Widgets are added below Top, and most tests run a frame
 * before touching them, so that they are awake and laid out.
 */
#include <gmock/gmock.h>

#include "platform/interface/Button.h"
#include "platform/interface/DropDown.h"
#include "platform/interface/Joystick.h"
#include "platform/interface/Slider.h"
#include "platform/interface/TestScreen.h"
#include "platform/interface/TextInput.h"
#include "platform/interface/Toggle.h"
#include "platform/interface/Widgets.h"
#include "platform/objects/Clone.h"
#include "platform/screen/Window.h"

namespace Trelvane::Platform
{
    using testing::ElementsAre;
    using testing::IsEmpty;

    class ControlsTest : public TestScreen
    {
    };

    TEST_F(ControlsTest, AToggleTellsOfEveryChange)
    {
        auto& toggle = Widgets::Add<Toggle>(Top, "Sound");
        std::vector<bool> heard;
        toggle.OnChange.Add([&](bool isOn) { heard.push_back(isOn); });
        Frame();
        Tap({0, 0});
        toggle.SetOn(true); // as it is
        toggle.SetOn(false);
        toggle.SetSilently(true);
        EXPECT_TRUE(toggle.IsOn());
        // The toggle starts off, so the tap gives true. Setting the value it already has and
        // SetSilently are both unheard, which leaves the one false.
        EXPECT_THAT(heard, ElementsAre(true, false));
        toggle.SetInteractable(false);
        Tap({0, 0});
        EXPECT_TRUE(toggle.IsOn());
    }

    TEST_F(ControlsTest, ATextThatFadesBeforeItWakesHasTheColourOfItsStyle)
    {
        auto& page = Object::Create("Page", &Top);
        page.SetActive(false);
        // Below an inactive page the Text does not wake yet, so the alpha is set before the style
        // has given it a colour. Waking must bring in the style's colour without losing that
        // alpha.
        auto& text = Object::Create("Title", &page).AddComponent<Text>();
        text.Style = "Title";
        text.SetAlpha(0.5f);
        page.SetActive(true);
        auto expected = Theme::Current().TextOf("Title").Color;
        expected.A /= 2;
        EXPECT_EQ(text.Color, expected);
    }

    TEST_F(ControlsTest, ASliderFollowsTheFinger)
    {
        auto& slider = Widgets::Add<Slider>(Top, "Volume");
        slider.GetComponent<Rectangle>()->SetSize({200, 50});
        slider.SetRange(0, 10);
        slider.SetWhole(true);
        std::vector<float> heard;
        slider.OnChange.Add([&](float value) { heard.push_back(value); });
        Press({0, 0});
        Move({4, 0}); // not far enough for the next whole number
        Move({41, 0});
        Move({500, 0});
        LetGo({500, 0});
        // Ten values over 200 pixels are about 20 pixels each. The press in the middle gives 5, 4
        // pixels round back to 5 and go unheard, 41 pixels reach 7, and 500 is held at the upper
        // end, 10.
        EXPECT_THAT(heard, ElementsAre(5, 7, 10));
        slider.SetValue(10);
        slider.SetValue(3.4f);
        slider.SetRange(5, 8); // a handler may do this too
        // SetValue(10) changes nothing and is unheard, and 3.4 is rounded to 3. The new range
        // lifts 3 to its lower end, 5, and that change is told as well.
        EXPECT_THAT(heard, ElementsAre(5, 7, 10, 3, 5));
    }

    // A press on the handle must not pull its middle to the finger. The test touches it in the
    // middle and near both edges, for all values from 0 to 20, and slips by one pixel; the value
    // has to stay.
    TEST_F(ControlsTest, AHandleThatIsOnlyTouchedStays)
    {
        auto& slider = Widgets::Add<Slider>(Top, "Drones");
        slider.GetComponent<Rectangle>()->SetSize({300, 50});
        slider.SetRange(0, 20);
        slider.SetWhole(true);
        Frame();
        const auto& handle = *slider.Handle;
        for (int count = 0; count <= 20; ++count)
            for (const float side : {-0.45f, 0.0f, 0.45f})
            {
                slider.SetValue(static_cast<float>(count));
                const auto corners = handle.Corners();
                // Corners 0 and 2 lie across from each other, so half their sum is the middle, in
                // screen pixels. Taking away half the screen gives the coordinates that Press
                // expects.
                const Vector2 middle = (corners[0] + corners[2]) / 2 - Vector2{500, 250};
                const Vector2 touched = middle + Vector2{side * handle.Width(), 0};
                Press(touched);
                Move(touched + Vector2{1, 0});
                LetGo(touched);
                EXPECT_EQ(slider.Value(), count) << side;
            }
    }

    TEST_F(ControlsTest, AJoystickMovesTheAxes)
    {
        auto& stick = Object::Create("Stick", &Top).AddComponent<Joystick>();
        stick.GetComponent<Rectangle>()->SetSize({200, 200});
        Frame();
        Press({0, 50});
        // The stick is 200 wide, so its rim is 100 from the middle and a touch at 50 is half of
        // the way.
        EXPECT_FLOAT_EQ(Input::Axis("Vertical"), 0.5f);
        Move({300, 0}); // far beyond its rim
        EXPECT_FLOAT_EQ(Input::Axis("Horizontal"), 1);
        // The knob stops at the rim, 100, though the finger is at 300. The axis stops at 1 in the
        // same way.
        EXPECT_EQ(stick.Knob->Position(), (Vector2{100, 0}));
        stick.SetActive(false);
        // A stick that disappears under the finger gets no release, so it must reset its axes
        // itself, or they would keep their last value.
        EXPECT_EQ(Input::Axis("Horizontal"), 0);
    }

    TEST_F(ControlsTest, ADropDownOpensAndCloses)
    {
        auto& choice = Widgets::Add<DropDown>(Top, "World");
        std::vector<int> heard;
        choice.OnChange.Add([&](int index) { heard.push_back(index); });
        choice.Add({"Release", "Test"});
        // Adding choices selects none of them; the index stays -1 until something is picked.
        EXPECT_EQ(choice.Index(), -1);
        EXPECT_FALSE(choice.Select("Home"));
        EXPECT_TRUE(choice.Select("Test"));
        choice.GetComponent<Rectangle>()->SetSize({200, 50});
        Frame();
        Tap({0, 0});
        ASSERT_TRUE(choice.IsOpen());
        Frame();
        // The widget is 50 high and ends 25 below its middle, so -55 falls on the list beneath it.
        // This picks "Release", index 0.
        Tap({0, -55}); // the first row below the widget
        EXPECT_FALSE(choice.IsOpen());
        Tap({0, 0});
        Tap({400, 200}); // anywhere else
        EXPECT_FALSE(choice.IsOpen());
        choice.Clear();
        // Selecting "Test" gave 1 and the tapped row 0. Neither the unknown "Home", nor closing
        // the list by a tap elsewhere, nor Clear tells the handlers anything.
        EXPECT_THAT(heard, ElementsAre(1, 0));
    }

    TEST(TextInputTest, WhatIsBeingWrittenWhenTheProgramEndsIsNotFinished)
    {
        int ends = 0;
        // The loop stands outside the block because the field must outlive Input and Interface,
        // which are destroyed at the end of the block while it is still active.
        FrameLoop loop;
        {
            Input keys;
            Interface screen({1280, 720});
            auto& input = Object::Create().AddComponent<TextInput>();
            input.OnEnd.Add([&](const std::string&) { ++ends; });
            input.Activate();
            ASSERT_EQ(TextInput::Active(), &input);
        }
        // The active field is destroyed here with no Input and no Interface left. That must
        // neither need them nor count as the end of writing.
        TextInput::Active()->GetObject().DestroyNow();
        EXPECT_EQ(ends, 0);
    }

    TEST_F(ControlsTest, AHalfWrittenMessageIsWrittenOn)
    {
        auto& input = Widgets::Add<TextInput>(Top, "Message");
        // Without selecting all, activation leaves the old text in place, and new text is added to
        // it instead of replacing it.
        input.SelectsAll = false;
        input.SetContent("half");
        Frame();
        Tap({0, 0}); // beside what is written
        Write(" a");
        Frame();
        EXPECT_EQ(input.Content(), "half a");

        // Who sends it may hold the key until it repeats.
        input.OnEnd.Add(
            [&](const std::string&)
            {
                // True for a fresh press only. Repeats of the held key do not count as going down,
                // so they do not activate the field again.
                if (Input::WentDown(EKey::Return))
                    input.Activate();
            });
        for (int repeat = 0; repeat < 3; ++repeat)
        {
            // No KeyUp follows, so the second and third KeyDown are repeats of a held key. The
            // text written in the first frame must be taken before Return ends the input.
            Keys.Add({.Kind = InputEvent::EKind::KeyDown, .Key = EKey::Return});
            if (repeat == 0)
                Write(" message"); // in the same frame: he types fast
            Frame(2);
        }
        EXPECT_EQ(input.Content(), "half a message");

        // One of which only the beginning is seen; the finger slips a little.
        const std::string isLong(200, 'w');
        input.SetContent(isLong);
        // Leaves the field first, so that the next press is the one that activates it.
        Tap({400, 200});
        Press({0, 0});
        Move({8, 0});
        LetGo({8, 0});
        Write("!");
        Frame();
        // The finger comes down in the middle of the visible letters and slips 8 pixels, yet the
        // cursor goes to the end of the whole text and nothing is selected.
        EXPECT_EQ(input.Content(), isLong + "!");
    }

    TEST_F(ControlsTest, WritingGoesWhereItWasTouched)
    {
        auto& input = Widgets::Add<TextInput>(Top, "Name");
        std::vector<std::string> changes, ends;
        input.OnChange.Add([&](const std::string& text) { changes.push_back(text); });
        input.OnEnd.Add([&](const std::string& text) { ends.push_back(text); });
        Frame();
        // No field is active yet, so this text goes nowhere and must not turn up later.
        Write("lost");
        Tap({0, 0});
        Write("Ё");
        Write("ж");
        Frame();
        Hit(EKey::Left);
        Write("<b>"); // no tag in here
        Hit(EKey::Backspace);
        Hit(EKey::Home);
        Hit(EKey::Delete);
        // Left goes back over one whole letter, though "ж" takes two bytes in UTF-8. "<b>" goes in
        // between, Backspace takes the ">", and Home with Delete removes the "Ё". Cursor moves
        // alone are not changes.
        EXPECT_THAT(changes, ElementsAre("Ё", "Ёж", "Ё<b>ж", "Ё<bж", "<bж"));
        EXPECT_EQ(input.Line->Content, "<bж");
        Hit(EKey::Return);
        Write("lost");
        Frame();
        // Return ended the input once with the final text, and what was written afterwards did not
        // reach the field.
        EXPECT_THAT(ends, ElementsAre("<bж"));

        input.SetContent("old");
        Tap({0, 0}); // selects all
        Write("new");
        Frame();
        // A tap elsewhere ends the input just as Return does.
        Tap({400, 200});
        EXPECT_THAT(ends, ElementsAre("<bж", "new"));
    }

    TEST_F(ControlsTest, NothingOfALongLineStaysUnseenWhenItIsDeleted)
    {
        auto& input = Widgets::Add<TextInput>(Top, "Message");
        input.SetContent(std::string(100, 'w'));
        Frame();
        input.Activate();
        Hit(EKey::End);
        // A negative shift means that the line has slid to the left, so that the cursor at its end
        // is in view.
        EXPECT_LT(input.Line->Area().Shift.X, 0);
        // Runs 98 times, from 99 letters left down to 2, so two of the 100 remain.
        for (int left = 99; left >= 2; --left)
            Hit(EKey::Backspace);
        EXPECT_EQ(input.Content(), "ww");
        // The line must slide back as it gets shorter. If the shift stayed, the two remaining
        // letters would lie out of view on the left.
        EXPECT_EQ(input.Line->Area().Shift.X, 0);
    }

    // With "ed" of "Veledra" selected, the written X shows where the cursor is or what is
    // selected. Left alone goes to the start of the selection, "VelXedra", and Right alone to its
    // end, "VeledXra". With Shift, Left shrinks the selection to "e", giving "VelXdra", and Right
    // widens it to "edr", giving "VelXa".
    TEST_F(ControlsTest, AnArrowLeadsToTheEndOfWhatIsSelected)
    {
        auto& input = Widgets::Add<TextInput>(Top, "Name");
        struct Case
        {
            EKey Key;
            bool HasShift;
            const char* Written;
        };
        for (const auto& [key, hasShift, written] : {Case{EKey::Left, false, "VelXedra"},
                                                     {EKey::Right, false, "VeledXra"},
                                                     {EKey::Left, true, "VelXdra"},
                                                     {EKey::Right, true, "VelXa"},
                                                     {EKey::Home, false, "XVeledra"},
                                                     {EKey::End, true, "VelX"}})
        {
            input.SetContent("Veledra");
            input.Activate();
            const auto hit = [&](EKey pressed, bool isShifted) // within one frame
            {
                // Shift goes down before the key and up after it, all in one frame. The field
                // therefore has to follow the order of the events; the state at the end of the
                // frame would show no Shift at all.
                if (isShifted)
                    Keys.Add({.Kind = InputEvent::EKind::KeyDown, .Key = EKey::Shift});
                for (const auto kind : {InputEvent::EKind::KeyDown, InputEvent::EKind::KeyUp})
                    Keys.Add({.Kind = kind, .Key = pressed});
                if (isShifted)
                    Keys.Add({.Kind = InputEvent::EKind::KeyUp, .Key = EKey::Shift});
                Frame();
            };
            // SetContent and Activate leave everything selected; Home drops that and starts from a
            // known place. Three plain steps then reach the place after "Vel", and two with Shift
            // select "ed".
            hit(EKey::Home, false);
            for (const bool isSelecting : {false, false, false, true, true})
                hit(EKey::Right, isSelecting); // "ed"
            hit(key, hasShift);
            Write("X");
            Frame();
            EXPECT_EQ(input.Content(), written);
        }
    }

    TEST_F(ControlsTest, AFingerThatSlipsSelectsNothing)
    {
        auto& input = Widgets::Add<TextInput>(Top, "Name");
        input.SetContent("Veledra");
        Frame();
        input.Activate();
        const auto corners = input.Line->Area().Corners();
        // The left edge of the line at half its height, turned from screen pixels into coordinates
        // from the middle.
        const auto first = Vector2{corners[0].X, (corners[0].Y + corners[2].Y) / 2} - Vector2{500, 250};
        const auto slip = [&](float way)
        {
            Play(InputEvent::EKind::PointerDown, first + Vector2{1, 0}, 0);
            Play(InputEvent::EKind::PointerMove, first + Vector2{way, 0}, 0);
            Play(InputEvent::EKind::PointerUp, first + Vector2{way, 0}, 0);
            Write("X");
            Frame();
        };
        slip(9);
        // Activate had selected everything. The press puts the cursor before the first letter
        // instead, and the slip from 1 to 9 pixels selects nothing, so X is added and replaces
        // nothing.
        EXPECT_EQ(input.Content(), "XVeledra");
        slip(500); // he means it
        // Dragging far past the end selects the whole of "XVeledra", and the X that is written
        // then replaces it.
        EXPECT_EQ(input.Content(), "X");
    }

    // Tab goes through the fields that can be used, in the order in which they are added here:
    // login, password, mail, then login again. It passes over a field that is covered, not
    // interactable, inactive or off the screen. A field reached by Tab has its text selected, so
    // writing replaces "given".
    TEST_F(ControlsTest, TabLeadsToTheNextField)
    {
        std::map<std::string, TextInput*> fields;
        float place = -200;
        for (const auto* name : {"covered", "login", "fixed", "hidden", "outside", "password", "mail"})
        {
            fields[name] = &Widgets::Add<TextInput>(Top, name);
            fields[name]->SetContent("given");
            fields[name]->GetTransform().Move({0, place, 0});
            // Adds nothing after "covered", so login gets the same place and, added later, lies on
            // top of it. The others are 60 apart.
            place += name == std::string("covered") ? 0 : 60; // it lies behind the login
        }
        fields["fixed"]->SetInteractable(false);
        fields["hidden"]->SetActive(false);
        fields["outside"]->GetTransform().Move({0, 5000, 0}); // a page that has slid away
        Frame();
        fields["login"]->Activate();
        // The first three go to login, password and mail. The third Tab leads back to login, where
        // "moritz" replaces "max", and the last Tab leaves the password active.
        for (const char* written : {"max", "secret", "max@b.c", "moritz"})
        {
            Write(written); // in the frame of the key, which comes after it
            Hit(EKey::Tab);
        }
        Keys.Add({.Kind = InputEvent::EKind::KeyDown, .Key = EKey::Shift});
        Hit(EKey::Tab);
        // Shift is still down, so Tab goes backwards: from password to login, and from there round
        // to mail.
        Hit(EKey::Tab);
        Write("m@b.c");
        Frame();
        const auto isWritten = [&](const char* name) { return fields[name]->Content(); };
        EXPECT_EQ(isWritten("login"), "moritz");
        EXPECT_EQ(isWritten("password"), "secret");
        EXPECT_EQ(isWritten("mail"), "m@b.c");
        for (const char* passed : {"covered", "fixed", "hidden", "outside"})
            EXPECT_EQ(isWritten(passed), "given");
    }

    TEST_F(ControlsTest, WhatIsCopiedFromOneFieldIsPastedIntoAnother)
    {
        const auto window = Window::Open({"Fields", 64, 64, true}); // the clipboard is the desktop's
        ASSERT_TRUE(window) << window.Error();
        const auto hitWithControl = [&](TextInput& input, EKey key)
        {
            input.Activate(); // selects all
            for (const auto down : {EKey::Control, key})
                Keys.Add({.Kind = InputEvent::EKind::KeyDown, .Key = down});
            // The letter arrives while Control is held, and it must not be written into the field,
            // where everything is selected and would be replaced.
            Write("ф"); // a Russian layout sends it after the key
            for (const auto up : {key, EKey::Control})
                Keys.Add({.Kind = InputEvent::EKind::KeyUp, .Key = up});
            Frame();
        };
        auto& invitation = Widgets::Add<TextInput>(Top, "Invitation");
        auto& password = Widgets::Add<TextInput>(Top, "Password");
        auto& code = Widgets::Add<TextInput>(Top, "Code");
        password.IsMasked = true;
        invitation.SetContent("Ёж-77");
        password.SetContent("secret");
        code.SetContent("typed");
        Frame();
        hitWithControl(invitation, EKey::C);
        hitWithControl(password, EKey::C); // gives nothing away
        hitWithControl(code, EKey::V);
        // Copying from the masked field left the clipboard alone; otherwise "secret" would be
        // pasted here.
        EXPECT_EQ(code.Content(), "Ёж-77");
        hitWithControl(password, EKey::V);
        // Masking stops copying out of the field but not pasting into it.
        EXPECT_EQ(password.Content(), "Ёж-77");
        EXPECT_EQ(invitation.Content(), "Ёж-77");

        // A line is pasted into a line.
        code.Longest = 12;
        // Line breaks at the ends are dropped, and a run of breaks, tabs or control characters
        // inside becomes one space. If nothing remains, the selected text stays, which is why the
        // third case still expects the second one's result. The last is cut to 12 letters, counted
        // as letters and not as bytes.
        for (const auto& [copied, taken] : {std::pair{"\r\none\r\n\r\ntwo\n", "one two"},
                                            {"Ё\tж\x7f\x1b\u2028й", "Ё ж й"},
                                            {"\n", "Ё ж й"}, // nothing to paste
                                            {"ёжик в тумане 🦔", "ёжик в туман"}})
        {
            invitation.SetContent(copied);
            hitWithControl(invitation, EKey::C);
            hitWithControl(code, EKey::V);
            EXPECT_EQ(code.Content(), taken);
        }
    }

    TEST_F(ControlsTest, AButtonThatRestsTakesNoClicksUntilItsTimeIsOver)
    {
        auto& button = Widgets::Add<Button>(Top, "Strike");
        int clicks = 0;
        button.OnClick.Add([&] { ++clicks; });
        Frame();
        button.RestFor(1);
        // At this scale a single frame is five seconds of the world. A rest counted in that time
        // would be over before the tap.
        Clock::SetScale(100); // of the world: his finger is no faster
        Tap({0, 0});
        EXPECT_EQ(clicks, 0);
        Frame(20); // a second
        Tap({0, 0});
        EXPECT_EQ(clicks, 1);
    }

    TEST_F(ControlsTest, WhatComesUnderTheFingerRestsAndItsNeighbourTakesTheFirstTap)
    {
        // Leaves a last touched place in the middle, which is what RestUnderFinger goes by.
        // "Build" then appears there and rests, while "Drop" appears 200 away and does not.
        Tap({0, 0});
        int built = 0, dropped = 0;
        const auto add = [&](const char* name, Vector2 place, int& clicks)
        {
            auto& button = Widgets::Add<Button>(Top, name);
            button.GetComponent<Rectangle>()->SetPosition(place);
            // This captures the counter behind the parameter, built or dropped, and not the
            // parameter itself, so it remains valid after add returns.
            button.OnClick.Add([&clicks] { ++clicks; });
            button.RestUnderFinger(1.5f);
        };
        add("Build", {0, 0}, built);
        add("Drop", {0, 200}, dropped);
        Rest();
        Tap({0, 0});
        Tap({0, 200});
        EXPECT_EQ(built, 0);
        EXPECT_EQ(dropped, 1);
        // Lets the rest of the 1.5 seconds pass; the same tap now counts.
        Frame(20);
        Tap({0, 0});
        EXPECT_EQ(built, 1);
    }

    TEST_F(ControlsTest, ACopyOfALiveWidgetHasPartsOfItsOwn)
    {
        auto& input = Widgets::Add<TextInput>(Top, "Name");
        auto& button = Widgets::Add<Button>(Top, "Enter");
        button.SetWaiting(true);
        Frame();
        const auto countOf = [](const Component& widget) { return widget.GetComponentsBelow<Rectangle>(true).size(); };
        auto& otherInput = *Clone(&input, {.Parent = &Top});
        auto& otherButton = *Clone(&button, {.Parent = &Top});
        // The widgets have already built their parts when they are copied. Equal counts show that
        // a copy neither lacks a part nor builds a second set beside the copied ones.
        EXPECT_EQ(countOf(otherInput), countOf(input));
        EXPECT_EQ(countOf(otherButton), countOf(button));
        otherInput.SetContent("copy");
        otherButton.SetWaiting(false);
        EXPECT_EQ(input.Line->Content, "");
        EXPECT_TRUE(button.IsWaiting());
        // The copy was taken while the button was waiting. Ending the wait on the copy must bring
        // back the copy's own caption and leave the original waiting.
        EXPECT_TRUE(otherButton.Caption->IsActive());
    }

    TEST_F(ControlsTest, AnInputTakesOnlyWhatItIsFor)
    {
        struct Case
        {
            bool IsNumber;
            int Longest;
            const char* Written;
            const char* Taken;
        };
        // A number keeps its digits and a minus at the front, so the letter and the second minus
        // are dropped. Longest counts letters, and 0 sets no limit. Line breaks and tabs are not
        // taken.
        for (const auto& [isNumber, longest, written, taken] :
             {Case{true, 0, "-1a2-3", "-123"}, Case{false, 3, "ёжик", "ёжи"}, Case{false, 0, "a\nb\t", "ab"}})
        {
            auto& input = Widgets::Add<TextInput>(Top, "Input");
            input.IsNumber = isNumber;
            input.Longest = longest;
            input.IsMasked = true;
            Frame();
            input.Activate();
            Write(written);
            Frame();
            EXPECT_EQ(input.Content(), taken);
            // The content holds the real text, while the line on the screen must show something
            // else.
            EXPECT_EQ(input.Line->Content.find(taken), std::string::npos); // nobody reads a password
            input.DestroyObject();
        }
        Frame();
        // The last field was active when it was destroyed, and Active must not go on pointing to
        // it.
        EXPECT_EQ(TextInput::Active(), nullptr);
    }
}
