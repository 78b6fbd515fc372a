#pragma once

#include "platform/maths/Vector2.h"
#include "platform/objects/Link.h"

namespace Trelvane::Platform
{
    class Object;

    // What one pointer does to the widgets.
    struct PointerEvent
    {
        int Pointer;          // InputEvent::Mouse or the number of a finger
        int Button;           // of the mouse: 0 left, 1 right, 2 middle
        Vector2 Position;     // in pixels
        Vector2 Delta;        // its offset since the last call
        Vector2 Start;        // where it went down
        Link<Object> Pressed; // the widget on which it went down
        Link<Object> Dragged; // the one that it drags
        Link<Object> Over;    // the topmost graphic below it
        float Wheel = 0;      // steps, positive is away from the player
    };

    // Components derive from what they answer to. The topmost graphic that takes touches gets an event; if nothing
    // on its object answers, the nearest object above that does.
    class IPressHandler
    {
    public:
        virtual void OnPointerDown(const PointerEvent&) {}
        virtual void OnPointerUp(const PointerEvent&) {} // wherever that happens
        virtual void OnPointerClick(const PointerEvent&) {}
        virtual void OnPointerEnter(const PointerEvent&) {}
        virtual void OnPointerExit(const PointerEvent&) {}

    protected:
        ~IPressHandler() = default;
    };

    class IDragHandler
    {
    public:
        virtual bool WantsDrags() const { return true; }
        virtual bool IsRunning() const { return false; } // still, since it was let go: a press only stops it
        virtual void OnDragBegin(const PointerEvent&) {}
        virtual void OnDrag(const PointerEvent&) {}
        virtual void OnDragEnd(const PointerEvent&) {}

    protected:
        ~IDragHandler() = default;
    };

    // Something was dragged here and let go: event.Dragged.
    class IDropHandler
    {
    public:
        virtual void OnDrop(const PointerEvent&) = 0;

    protected:
        ~IDropHandler() = default;
    };

    class IWheelHandler
    {
    public:
        virtual bool WantsWheel() const { return true; }
        virtual void OnWheel(const PointerEvent&) = 0;

    protected:
        ~IWheelHandler() = default;
    };
}
