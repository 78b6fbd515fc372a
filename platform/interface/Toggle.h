#pragma once

#include "platform/interface/Control.h"

namespace Trelvane::Platform
{
    // On or off. The listeners hear of every change, also of one by code.
    class Toggle final : public Control
    {
    public:
        FIELDS_AFTER(Control, OnChange, isOn_, Check)
        OPERATIONS(&Toggle::SetOn, &Toggle::SetInteractable)

        Toggle() { Style = "Field"; }

        Event<bool> OnChange;
        Link<Graphic> Check; // seen while it is on

        bool IsOn() const { return isOn_; }
        void SetOn(bool isOn);
        void SetSilently(bool isOn); // tells nobody: for listeners that store what they hear

        void OnWake() override;
        void OnPointerClick(const PointerEvent& event) override;

    protected:
        void Dress(float unit) override;

    private:
        bool isOn_ = false;
    };
}
