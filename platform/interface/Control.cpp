#include "platform/interface/Control.h"

#include "base/NotBuilt.h"

namespace Trelvane::Platform
{
    void Control::SetCaption(std::string text)
    {
        NOT_BUILT;
    }

    void Control::OnWake()
    {
        NOT_BUILT;
    }

    void Control::OnDisable()
    {
        NOT_BUILT;
    }

    void Control::OnLateFrame()
    {
        NOT_BUILT;
    }

    void Control::OnPointerDown(const PointerEvent& event)
    {
        NOT_BUILT;
    }

    void Control::OnPointerUp(const PointerEvent& event)
    {
        NOT_BUILT;
    }
}
