#pragma once

#include "platform/interface/Button.h"
#include "platform/interface/DropDown.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The choice of a resolution among the settings: a list, and a button for each direction in it.
    struct ResolutionController : Component
    {
        Link<DropDown> ResolutionDropdown;
        Link<Text> ResolutionText;
        Link<Button> Plus, Minus;

        FIELDS_AFTER(Component, ResolutionDropdown, ResolutionText, Plus, Minus)

        void OnWake() override;
        void OnEnable() override { SetValue(); }

        void SetValue(); // shows the chosen one
        void Set(int index);
        void ButtonSet(bool v); // down the list, or up
    };
}
