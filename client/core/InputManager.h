#pragma once

#include <map>
#include <set>

#include "client/core/Statics.h"
#include "platform/interface/IAllButtons.h"
#include "platform/interface/PointerHandlers.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Touches of the world below all widgets, and the zoom, for whoever moves cameras and maps.
    struct InputManager : Component, IPressHandler, IDragHandler, IAllButtons
    {
        using Point = Vector2;

        static inline Link<InputManager> I;

        static inline Point PointerPosition;              // of the last touch, in pixels
        static inline Event<Point> OnPointerClickHandler; // without a drag
        static inline Event<Point> OnDragHandler;         // the way since the last step
        static inline Event<Point> OnPointerUpHandler;
        static inline Event<Point> OnPointerDownHandler;
        static inline Event<float> OnZoom; // negative to come nearer; 0 when the wheel stands still again
        static inline Event<> OnPinch;     // two fingers move: what one of them holds was not meant

        FIELDS_AFTER(Component)

        bool IsPinched() const { return hasPinched_; } // until the land is touched anew

        void OnPointerDown(const PointerEvent& event) override;
        void OnPointerUp(const PointerEvent& event) override;
        void OnPointerClick(const PointerEvent& event) override;
        void OnDrag(const PointerEvent& event) override;
        void OnDragEnd(const PointerEvent& event) override;

        void OnWake() override;
        void OnEnable() override;
        void OnFrame() override;

    private:
        bool ArePinching() const; // two fingers, and no other

        static inline std::set<int> dragging_; // fingers, or the mouse
        static inline const Statics resets_{Statics::EScope::Run, dragging_};

        std::map<int, Vector2> pressed_; // fingers that lie on the land: where they lay when the last one came
        bool hasPinched_ = false;        // two of them: neither taps when it is lifted
        float zoom_ = 0;                 // of the wheel, as it was told last
    };
}
