#pragma once

#include <vector>

#include "platform/input/Input.h"
#include "platform/interface/PointerHandlers.h"

namespace Trelvane::Platform
{
    class Interface;

    // Finds the widgets that a pointer means, and calls their handlers.
    class Pointers
    {
    public:
        explicit Pointers(const Interface& interface) : interface_(interface) {}

        void Take(const InputEvent& event);

        // Lets go of all widgets.
        void Release();

        // Whether the pointer was put down on a widget, or hovers over one.
        bool IsOnInterface(int pointer) const;

    private:
        struct Pointer
        {
            PointerEvent Event;
            Link<Object> Hovered; // the object with the handlers below it
            bool IsDown = false;
            bool IsOnWidget = false; // when it went down
            bool IsTapped = false;   // since then it has only been let go
            bool IsDragging = false;
            bool CanClick = false;
        };

        Pointer& Find(int number);
        void Move(Pointer& pointer, Vector2 position);
        void Hover(Pointer& pointer);
        void Press(Pointer& pointer);
        void Drag(Pointer& pointer);
        void LetGo(Pointer& pointer);

        const Interface& interface_;
        std::vector<Pointer> pointers_;
    };
}
