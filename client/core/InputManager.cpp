#include "client/core/InputManager.h"

#include <cmath>

#include "base/Records.h"
#include "client/core/Statics.h"
#include "platform/input/Input.h"

namespace Trelvane::Client
{
    RECORDS(InputManager)
    RESETS(Run, InputManager::PointerPosition)

    void InputManager::OnWake()
    {
        I = this;
        PointerPosition = {};
        isDragged_ = false;
    }

    // A window that opens under a drag hides its end from here: no tap would count any more.
    void InputManager::OnPointerDown(const PointerEvent& event)
    {
        isDragged_ = false;
        PointerPosition = event.Position;
        OnPointerDownHandler(event.Position);
    }

    void InputManager::OnPointerUp(const PointerEvent& event)
    {
        PointerPosition = event.Position;
        OnPointerUpHandler(event.Position);
    }

    void InputManager::OnPointerClick(const PointerEvent& event)
    {
        PointerPosition = event.Position;
        if (!isDragged_)
            OnPointerClickHandler(event.Position);
    }

    void InputManager::OnDragBegin(const PointerEvent& event)
    {
        isDragged_ = event.Delta.Length() > Input::DragStart;
    }

    void InputManager::OnDrag(const PointerEvent& event)
    {
        PointerPosition = event.Position;
        if (isDragged_)
            OnDragHandler(event.Delta);
    }

    void InputManager::OnDragEnd(const PointerEvent&)
    {
        isDragged_ = false;
    }

    void InputManager::OnFrame()
    {
        const auto& touches = Input::Touches();
        if (touches.size() == 2)
        {
            const auto now = touches[0].Position - touches[1].Position;
            const auto before = now - (touches[0].Delta - touches[1].Delta);
            return OnZoom(before.Length() - now.Length());
        }
        if (zoom_ > 0)
        {
            zoom_ = 0;
            OnZoom(0);
        }
        const float wheel = Input::Axis("Mouse ScrollWheel") * -200;
        if (std::abs(wheel - zoom_) <= 0.0001f)
            return;
        zoom_ = wheel;
        OnZoom(wheel);
    }
}
