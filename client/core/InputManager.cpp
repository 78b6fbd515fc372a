#include "client/core/InputManager.h"

#include <algorithm>
#include <cmath>

#include "base/Records.h"
#include "client/core/Statics.h"
#include "platform/input/Input.h"
#include "platform/interface/Graphic.h"
#include "platform/interface/Interface.h"
#include "platform/interface/ScrollView.h"

namespace Trelvane::Client
{
    RECORDS(InputManager)
    RESETS(Run, InputManager::PointerPosition)

    namespace
    {
        // There the wheel moves the list, not the world below.
        bool IsOverList()
        {
            const auto* under = Interface::IsRunning() ? Interface::Current().At(Input::PointerPosition()) : nullptr;
            for (const auto* object = under ? &under->GetObject() : nullptr; object; object = object->Parent())
                if (object->GetComponent<ScrollView>())
                    return true;
            return false;
        }
    }

    void InputManager::OnWake()
    {
        I = this;
        PointerPosition = {};
    }

    // A screen or window that opens under a drag hides its end from here: no tap would count any more.
    void InputManager::OnEnable()
    {
        dragging_.clear();
        pressed_.clear();
        hasPinched_ = false;
    }

    void InputManager::OnPointerDown(const PointerEvent& event)
    {
        dragging_.erase(event.Pointer);
        if (pressed_.empty())
            hasPinched_ = false;
        pressed_[event.Pointer] = event.Position;
        for (const auto& touch : Input::Touches())
            if (const auto other = pressed_.find(touch.Pointer); other != pressed_.end())
                other->second = touch.Position;
        PointerPosition = event.Position;
        OnPointerDownHandler(event.Position);
    }

    void InputManager::OnPointerUp(const PointerEvent& event)
    {
        pressed_.erase(event.Pointer);
        PointerPosition = event.Position;
        OnPointerUpHandler(event.Position);
    }

    void InputManager::OnPointerClick(const PointerEvent& event)
    {
        PointerPosition = event.Position;
        if (dragging_.empty() && !hasPinched_)
            OnPointerClickHandler(event.Position);
    }

    // No finger keeps still: a short way is a tap. Two of them never go equally far, and only zoom.
    void InputManager::OnDrag(const PointerEvent& event)
    {
        if (!dragging_.contains(event.Pointer) && Vector2::Distance(event.Start, event.Position) <= Input::TapRoom())
            return;
        dragging_.insert(event.Pointer);
        if (hasPinched_ || ArePinching())
            return;
        PointerPosition = event.Position;
        OnDragHandler(event.Delta);
    }

    void InputManager::OnDragEnd(const PointerEvent& event)
    {
        dragging_.erase(event.Pointer);
    }

    // While one finger leads the hero by the stick, another may turn the view.
    bool InputManager::ArePinching() const
    {
        const auto& touches = Input::Touches();
        return touches.size() == 2 &&
               std::ranges::all_of(touches, [&](const auto& touch) { return pressed_.contains(touch.Pointer); });
    }

    void InputManager::OnFrame()
    {
        if (ArePinching())
        {
            hasPinched_ = true;
            const auto& touches = Input::Touches();
            const auto hasMoved = [&](const Touch& touch) // a thumb that rests lets the other finger press
            { return Vector2::Distance(touch.Position, pressed_[touch.Pointer]) > Input::TapRoom(); };
            if (std::ranges::any_of(touches, hasMoved))
                OnPinch();
            const auto now = touches[0].Position - touches[1].Position;
            const auto before = now - (touches[0].Delta - touches[1].Delta);
            return OnZoom(before.Length() - now.Length());
        }
        if (zoom_ != 0)
        {
            zoom_ = 0;
            OnZoom(0);
        }
        const float turned = Input::Axis("Mouse ScrollWheel"), wheel = turned == 0 || IsOverList() ? 0 : turned * -200;
        if (std::abs(wheel - zoom_) <= 0.0001f)
            return;
        zoom_ = wheel;
        OnZoom(wheel);
    }
}
