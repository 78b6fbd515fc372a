#pragma once

#include "platform/interface/PointerHandlers.h"
#include "platform/objects/Component.h"

namespace Trelvane::Platform
{
    // Lets code join the pointer's events on any widget, without a class of its own.
    class PointerTrigger final : public Component, public IPressHandler, public IDragHandler
    {
    public:
        FIELDS_AFTER(Component, Down, Up, Click, Enter, Exit, DragBegin, Drag, DragEnd)

        using Handlers = Event<const PointerEvent&>;
        Handlers Down, Up, Click, Enter, Exit, DragBegin, Drag, DragEnd;

        void OnPointerDown(const PointerEvent& event) override { Down(event); }
        void OnPointerUp(const PointerEvent& event) override { Up(event); }
        void OnPointerClick(const PointerEvent& event) override { Click(event); }
        void OnPointerEnter(const PointerEvent& event) override { Enter(event); }
        void OnPointerExit(const PointerEvent& event) override { Exit(event); }

        // Without a handler, drags go on to the scroll view above.
        bool WantsDrags() const override { return !DragBegin.IsEmpty() || !Drag.IsEmpty() || !DragEnd.IsEmpty(); }
        void OnDragBegin(const PointerEvent& event) override { DragBegin(event); }
        void OnDrag(const PointerEvent& event) override { Drag(event); }
        void OnDragEnd(const PointerEvent& event) override { DragEnd(event); }
    };
}
