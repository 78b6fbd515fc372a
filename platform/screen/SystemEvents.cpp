/*
 * Turns SDL's events into the engine's own InputEvent, one at a time, and gives nothing for those
 * it doesn't handle. FromSystem picks the kind; helpers translate keys, buttons and places. Mouse
 * and finger positions both end up in pixels with y counted from the bottom, while SDL counts it
 * from the top. The finger numbers are the only state that changes between events, so each finger
 * event must pass through here once, in order.
 */
#include "platform/screen/SystemEvents.h"

#include <map>

#include <SDL.h>

namespace Trelvane::Platform
{
    namespace
    {
        using EKind = InputEvent::EKind;

        // Counts on the EKey values of a range following each other without gaps, as SDL's codes
        // for it do.
        EKey Shifted(EKey first, int by)
        {
            return static_cast<EKey>(ToNumber(first) + by);
        }

        EKey KeyOf(SDL_Scancode code)
        {
            // By place, not by letter: the game's keys stay where they are under a Russian layout.
            static const std::map<SDL_Scancode, EKey> Others = {
                {SDL_SCANCODE_0, EKey::Digit0},
                {SDL_SCANCODE_RETURN, EKey::Return},
                {SDL_SCANCODE_KP_ENTER, EKey::Return},
                {SDL_SCANCODE_ESCAPE, EKey::Escape},
                {SDL_SCANCODE_AC_BACK, EKey::Escape}, // a phone's way back
                {SDL_SCANCODE_SPACE, EKey::Space},
                {SDL_SCANCODE_TAB, EKey::Tab},
                {SDL_SCANCODE_BACKSPACE, EKey::Backspace},
                {SDL_SCANCODE_DELETE, EKey::Delete},
                {SDL_SCANCODE_LEFT, EKey::Left},
                {SDL_SCANCODE_RIGHT, EKey::Right},
                {SDL_SCANCODE_UP, EKey::Up},
                {SDL_SCANCODE_DOWN, EKey::Down},
                {SDL_SCANCODE_HOME, EKey::Home},
                {SDL_SCANCODE_END, EKey::End},
                {SDL_SCANCODE_PAGEUP, EKey::PageUp},
                {SDL_SCANCODE_PAGEDOWN, EKey::PageDown},
                {SDL_SCANCODE_LSHIFT, EKey::Shift},
                {SDL_SCANCODE_RSHIFT, EKey::Shift},
                {SDL_SCANCODE_LCTRL, EKey::Control},
                {SDL_SCANCODE_RCTRL, EKey::Control},
                {SDL_SCANCODE_LALT, EKey::Alt},
                {SDL_SCANCODE_RALT, EKey::Alt},
                {SDL_SCANCODE_MINUS, EKey::Minus},
                {SDL_SCANCODE_EQUALS, EKey::Equals},
            };
            // SDL puts 0 after 9, so the digits 1 to 9 form a range and 0 sits in the table.
            // SDL_SCANCODE_3 is 2 past SDL_SCANCODE_1 and becomes the key 2 past Digit1.
            if (code >= SDL_SCANCODE_A && code <= SDL_SCANCODE_Z)
                return Shifted(EKey::A, code - SDL_SCANCODE_A);
            if (code >= SDL_SCANCODE_1 && code <= SDL_SCANCODE_9)
                return Shifted(EKey::Digit1, code - SDL_SCANCODE_1);
            if (code >= SDL_SCANCODE_F1 && code <= SDL_SCANCODE_F12)
                return Shifted(EKey::F1, code - SDL_SCANCODE_F1);
            const auto other = Others.find(code);
            return other == Others.end() ? EKey::None : other->second;
        }

        int ButtonOf(int button)
        {
            // SDL numbers left, middle and right 1, 2 and 3; here left is 0, right 1 and the
            // middle one 2.
            return button == SDL_BUTTON_LEFT ? 0 : button == SDL_BUTTON_RIGHT ? 1 : 2;
        }

        // Mouse places come in the system's points, which may be larger than pixels.
        Vector2 MousePlace(uint32_t window, int x, int y, int width, int height)
        {
            int pointsWide = width, pointsHigh = height;
            if (auto* handle = SDL_GetWindowFromID(window))
                SDL_GetWindowSize(handle, &pointsWide, &pointsHigh);
            // With a window of 800 by 600 points and 1600 by 1200 pixels, the point (200, 150)
            // becomes x = 400 and y = 1200 - 300 = 900. If the window isn't found, points count as
            // pixels.
            return {static_cast<float>(x) * static_cast<float>(width) / static_cast<float>(pointsWide),
                    static_cast<float>(height) -
                        static_cast<float>(y) * static_cast<float>(height) / static_cast<float>(pointsHigh)};
        }

        // The system gives fingers changing names; the game counts them from 0.
        int FingerOf(const SDL_TouchFingerEvent& event)
        {
            static std::map<SDL_FingerID, int> fingers;
            const auto known = fingers.find(event.fingerId);
            // A new finger takes the lowest free number: with 0 and 1 down, lifting 0 lets the
            // next finger be 0 while the other stays 1.
            int number = 0;
            if (known != fingers.end())
                number = known->second;
            else
                while (std::ranges::any_of(fingers, [&](const auto& f) { return f.second == number; }))
                    ++number;
            // A lifted finger still returns its number, so that its PointerUp matches its
            // PointerDown; the number is free from the next event on.
            if (event.type == SDL_FINGERUP)
                fingers.erase(event.fingerId);
            else
                fingers[event.fingerId] = number;
            return number;
        }
    }

    std::optional<InputEvent> FromSystem(const SDL_Event& event, int width, int height)
    {
        switch (event.type)
        {
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            if (event.button.button > SDL_BUTTON_RIGHT) // the thumb's: elsewhere they turn pages
                return std::nullopt;
            return InputEvent{.Kind = event.type == SDL_MOUSEBUTTONDOWN ? EKind::PointerDown : EKind::PointerUp,
                              .Button = ButtonOf(event.button.button),
                              .Position =
                                  MousePlace(event.button.windowID, event.button.x, event.button.y, width, height)};
        case SDL_MOUSEMOTION:
            return InputEvent{.Kind = EKind::PointerMove,
                              .Position =
                                  MousePlace(event.motion.windowID, event.motion.x, event.motion.y, width, height)};
        case SDL_FINGERDOWN:
        case SDL_FINGERUP:
        case SDL_FINGERMOTION:
            // SDL gives finger places as shares of the window from 0 to 1: y = 0.25 in a height of
            // 800 becomes 0.75 * 800 = 600.
            return InputEvent{.Kind = event.type == SDL_FINGERDOWN ? EKind::PointerDown
                                      : event.type == SDL_FINGERUP ? EKind::PointerUp
                                                                   : EKind::PointerMove,
                              .Pointer = FingerOf(event.tfinger),
                              .Position = {event.tfinger.x * static_cast<float>(width),
                                           (1 - event.tfinger.y) * static_cast<float>(height)}};
        // preciseY keeps the fractions of a step that touchpads and smooth wheels send.
        case SDL_MOUSEWHEEL: return InputEvent{.Kind = EKind::Wheel, .Amount = event.wheel.preciseY};
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            // A key that KeyOf doesn't know still makes an event, with EKey::None.
            return InputEvent{.Kind = event.type == SDL_KEYDOWN ? EKind::KeyDown : EKind::KeyUp,
                              .Key = KeyOf(event.key.keysym.scancode)};
        case SDL_TEXTINPUT: return InputEvent{.Kind = EKind::Text, .Text = event.text.text};
        case SDL_WINDOWEVENT:
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST)
                return InputEvent{.Kind = EKind::FocusLost};
            return std::nullopt;
        default: return std::nullopt;
        }
    }
}
