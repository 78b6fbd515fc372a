#pragma once

#include <vector>

#include "platform/input/Input.h"
#include "platform/interface/PointerHandlers.h"

namespace Trelvane::Platform
{
    class Interface;

    // Finds the widgets that a pointer means, and calls their handlers. A press soon after a tap at the same place does
    // nothing when something else has come there meanwhile: it was meant for what is gone.
    class Pointers
    {
    public:
        explicit Pointers(const Interface& interface) : interface_(interface) {}

        void Take(const InputEvent& event);

        // Looks now and then whether something else has come under the resting mouse, or that has left the window.
        void Rest(bool isMouseThere);

        // Lets go of all widgets.
        void Release();

        // Whether the pointer was put down on a widget, or hovers over one.
        bool IsOnInterface(int pointer) const;

    private:
        struct Pointer
        {
            PointerEvent Event;
            Link<Object> Hovered; // the object with the handlers below it
            Link<Object> Hit;     // the one on which it went down, else the graphic
            bool IsThere = false; // over the window, and the one that was used last
            bool IsDown = false;
            bool IsOnWidget = false; // when it went down
            bool IsTapped = false;   // since then it has only been let go
            bool IsDragging = false;
            bool CanClick = false;
        };

        Pointer& Find(int number);
        void Move(Pointer& pointer, Vector2 position);
        void LookBelow(Pointer& pointer);
        void Hover(Pointer& pointer);
        void Press(Pointer& pointer);
        void Drag(Pointer& pointer);
        void LetGo(Pointer& pointer);
        bool IsForWhatWasThere(const PointerEvent& press) const;

        struct Tap
        {
            float Seconds = -Input::DoubleTap;
            Vector2 Place;
            Link<Object> Hit;
            bool WasOnWidget = false;
        };

        const Interface& interface_;
        std::vector<Pointer> pointers_;
        float lookedAt_ = 0; // by Rest
        Tap last_;           // of any finger, as a double tap may be one of two
    };
}
