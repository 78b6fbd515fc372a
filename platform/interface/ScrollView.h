#pragma once

#include "platform/interface/PointerHandlers.h"
#include "platform/interface/Rectangle.h"

namespace Trelvane::Platform
{
    // A window on contents that are larger than it: dragged with the finger, they run out and stop at their ends.
    // An empty one makes itself a column for rows when it wakes.
    class ScrollView final : public Component, public IPressHandler, public IDragHandler, public IWheelHandler
    {
    public:
        FIELDS_AFTER(Component, OnChange, OnBegin, OnEnd, Content, Viewport, IsHorizontal, IsVertical, HasEnds, Bar)
        OPERATIONS(&ScrollView::SetVerticalPosition, &ScrollView::ScrollToEnd, &ScrollView::Stop)

        Event<Vector2> OnChange; // the new position, 0 to 1 on each axis
        Event<> OnBegin;         // of a drag
        Event<> OnEnd;
        Link<Rectangle> Content;  // the first child of the viewport when none is given
        Link<Rectangle> Viewport; // its own rectangle when none is given
        bool IsHorizontal = false;
        bool IsVertical = true;
        bool HasEnds = true; // else it can be moved beyond them
        Link<Rectangle> Bar; // covers the part of its parent that is seen of the contents; hidden while all of it is

        // 0 is the left or lower end, 1 the right or upper one.
        Vector2 Position() const;
        void SetPosition(Vector2 position);
        float VerticalPosition() const { return Position().Y; }
        void SetVerticalPosition(float position) { SetPosition({Position().X, position}); }

        Vector2 Velocity() const { return velocity_; } // units a second
        void SetVelocity(Vector2 velocity) { velocity_ = velocity; }
        void Stop() { velocity_ = {}; }

        // Brings a widget inside into the middle, or as near as the ends allow.
        void ScrollTo(const Object& row);
        void ScrollToEnd();

        void OnWake() override;
        void OnDisable() override { Stop(); }
        void OnLateFrame() override;
        void OnPointerDown(const PointerEvent&) override { Stop(); }
        bool WantsDrags() const override; // else the list around it gets them
        bool WantsWheel() const override { return WantsDrags(); }
        bool IsRunning() const override;
        void OnDragBegin(const PointerEvent& event) override;
        void OnDrag(const PointerEvent& event) override;
        void OnDragEnd(const PointerEvent& event) override;
        void OnWheel(const PointerEvent& event) override;

    private:
        void Dress(Object& object);

        struct Places
        {
            Vector2 Corner;
            Vector2 Least;
        };
        Places Measure() const;
        void ShowBar();
        Vector2 Beyond() const; // how far the contents are out of their place
        void Move(Vector2 way);

        Vector2 velocity_;
        Vector2 reported_{-1, -1};
        Vector2 moved_; // by the drag, in this frame
        bool isDragged_ = false;
    };
}
