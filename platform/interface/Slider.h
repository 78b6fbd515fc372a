#pragma once

#include "platform/interface/Control.h"

namespace Trelvane::Platform
{
    class ScrollView;

    // A value between two ends, set by dragging. Also the bar of a scroll view. Who drags across one that stands in a
    // list moves the list.
    class Slider final : public Control, public IDragHandler
    {
    public:
        FIELDS_AFTER(Control, OnChange, least_, most_, value_, isWhole_, IsUpright, Filled, Handle)
        OPERATIONS(&Slider::SetValue, &Slider::SetInteractable)

        Slider() { Style = "Bare"; }

        Event<float> OnChange;
        bool IsUpright = false; // from bottom to top
        Link<Rectangle> Filled; // reaches from the least end to the value
        Link<Rectangle> Handle; // stands at the value

        float Least() const { return least_; }
        float Most() const { return most_; }
        void SetRange(float least, float most); // the value is brought inside
        bool IsWhole() const { return isWhole_; }
        void SetWhole(bool isWhole);

        float Value() const { return value_; }
        void SetValue(float value); // the event comes only when that changes it
        void SetSilently(float value);
        float Share() const; // 0 to 1

        void OnWake() override;
        void OnPointerDown(const PointerEvent& event) override;
        void OnDrag(const PointerEvent& event) override;
        void OnDragEnd(const PointerEvent& event) override;

    protected:
        void Dress(float unit) override;

    private:
        void Show();
        void Follow(Vector2 pixel);
        ScrollView* ListAcross(const PointerEvent& event) const; // that moves where the finger goes

        float before_ = 0;       // the value, at the press
        Vector2 grip_;           // where that has hit the handle, from its middle
        bool isDecided_ = false; // whom the drag is for
        Link<ScrollView> list_;  // when it is for that
        float least_ = 0;
        float most_ = 1;
        float value_ = 0;
        bool isWhole_ = false;
    };
}
