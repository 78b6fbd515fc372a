#include "platform/interface/Toggle.h"

namespace Trelvane::Platform
{
    void Toggle::OnWake()
    {
        Control::OnWake();
        SetSilently(isOn_);
    }

    void Toggle::SetSilently(bool isOn)
    {
        isOn_ = isOn;
        if (Check)
            Check->SetActive(isOn);
        else
            SetSelected(isOn);
    }

    void Toggle::SetOn(bool isOn)
    {
        if (isOn == isOn_)
            return;
        SetSilently(isOn);
        OnChange(isOn);
    }

    void Toggle::OnPointerClick(const PointerEvent& event)
    {
        if (CanPress() && event.Button == 0)
            SetOn(!isOn_);
    }
}
