#include "platform/interface/Button.h"

#include "base/NotBuilt.h"

namespace Trelvane::Platform
{
    void Button::Click()
    {
        NOT_BUILT;
    }

    void Button::SetWaiting(bool isWaiting)
    {
        NOT_BUILT;
    }

    void Button::OnPointerDown(const PointerEvent& event)
    {
        NOT_BUILT;
    }

    void Button::OnPointerClick(const PointerEvent& event)
    {
        NOT_BUILT;
    }

    void Button::OnFrame()
    {
        NOT_BUILT;
    }
}
