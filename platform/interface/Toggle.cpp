/*
 * Keeps an on/off state and shows it through a check mark or, without one, through the control's
 * selected look. Clicks go through SetOn, which drops a value that is already set and tells the
 * listeners last. Waking goes straight to SetSilently, so it shows the stored state without
 * telling anybody.
 */
#include "platform/interface/Toggle.h"

#include "platform/interface/Icons.h"
#include "platform/interface/Widgets.h"

namespace Trelvane::Platform
{
    void Toggle::OnWake()
    {
        Control::OnWake();
        SetSilently(isOn_);
    }

    void Toggle::Dress(float unit)
    {
        constexpr float Side = 28;
        GetObject().AddComponent<Platform::Image>().Color = Color::Clear; // all of it takes touches
        auto& box = Widgets::AddFrame(GetObject(), "Box", "Field");
        auto& check = Widgets::AddText(box.GetObject(), Icons::Check);
        auto& label = Widgets::AddText(GetObject(), OwnLabel());
        box.TakesTouches = false;
        box.Area().SetAnchor({0, 0.5f});
        box.Area().SetPivot({0, 0.5f});
        box.Area().SetPosition({});
        box.Area().SetSize(Vector2{Side, Side} * unit);
        check.Align = EAlign::Middle;
        check.Color = Theme::Current().ColorOf("Live");
        check.Area().Fill();
        // The label begins 28 + 12 = 40 theme units from the left, clear of the box.
        label.Area().Fill({(Side + 12) * unit, 0});
        Caption = &label;
        Check = &check;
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
        // The state changes before the listeners run, so one that calls SetOn with the same value
        // ends at the check above.
        SetSilently(isOn);
        OnChange(isOn);
    }

    void Toggle::OnPointerClick(const PointerEvent& event)
    {
        if (CanPress() && event.Button == 0)
            SetOn(!isOn_);
    }
}
