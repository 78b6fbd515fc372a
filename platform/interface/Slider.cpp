#include "platform/interface/Slider.h"

#include "base/NotBuilt.h"

namespace Trelvane::Platform
{
    void Slider::SetRange(float least, float most)
    {
        NOT_BUILT;
    }

    void Slider::SetWhole(bool isWhole)
    {
        NOT_BUILT;
    }

    void Slider::SetValue(float value)
    {
        NOT_BUILT;
    }

    void Slider::SetSilently(float value)
    {
        NOT_BUILT;
    }

    float Slider::Share() const
    {
        NOT_BUILT_VALUE;
    }

    void Slider::OnWake()
    {
        NOT_BUILT;
    }

    void Slider::OnPointerDown(const PointerEvent& event)
    {
        NOT_BUILT;
    }

    void Slider::OnDrag(const PointerEvent& event)
    {
        NOT_BUILT;
    }

    void Slider::Show()
    {
        NOT_BUILT;
    }

    void Slider::Follow(Vector2 pixel)
    {
        NOT_BUILT;
    }
}
