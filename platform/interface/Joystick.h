#pragma once

#include "platform/interface/PointerHandlers.h"
#include "platform/interface/Rectangle.h"

namespace Trelvane::Platform
{
    // A stick on the screen: how far the finger pushes it is the value of the axes "Horizontal" and "Vertical".
    class Joystick final : public Component, public IPressHandler, public IDragHandler
    {
    public:
        FIELDS_AFTER(Component, Knob)

        Link<Rectangle> Knob; // follows the finger; made when none is given

        Vector2 Value() const { return value_; } // each axis -1 to 1, never longer than 1

        void OnWake() override;
        void OnDisable() override;
        void OnPointerDown(const PointerEvent& event) override { Follow(event); }
        void OnPointerUp(const PointerEvent&) override { Push({}); }
        void OnDrag(const PointerEvent& event) override { Follow(event); }

    private:
        void Follow(const PointerEvent& event);
        void Push(Vector2 value);

        Vector2 value_;
    };
}
