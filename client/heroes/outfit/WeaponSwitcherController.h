#pragma once

#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The hero's other pair of weapons, and the button that takes it.
    struct WeaponSwitcherController : Component
    {
        Required<Image> RightWeaponImage, LeftWeaponImage;
        Required<Button> SwitchButton;
        Required<Text> InfoText;

        FIELDS_AFTER(Component, RightWeaponImage, LeftWeaponImage, SwitchButton, InfoText)

        void Show();

        void OnWake() override;
        void OnEnable() override;
    };
}
