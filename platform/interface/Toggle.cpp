#include "platform/interface/Toggle.h"

#include "base/NotBuilt.h"

namespace Trelvane::Platform
{
    void Toggle::SetOn(bool isOn)
    {
        NOT_BUILT;
    }

    void Toggle::SetSilently(bool isOn)
    {
        NOT_BUILT;
    }

    void Toggle::OnWake()
    {
        NOT_BUILT;
    }

    void Toggle::OnPointerClick(const PointerEvent& event)
    {
        NOT_BUILT;
    }
}
