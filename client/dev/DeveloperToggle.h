#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The button that shows and hides the developers' console, and the decision who gets it. It opens no rights: the
    // server asks for those of the account at every command.
    struct DeveloperToggle : Component
    {
        static inline bool IsAdmin = false; // debug keys, figures and cheats are shown

        FIELDS_AFTER(Component)
        OPERATIONS(&DeveloperToggle::OnShowHideDevButtonsClick)

        static void TryInitDev(); // once, when the game starts: for test environments, and for developers' devices
        static bool TestById();   // this device is on the developers' list
        static void InitDev();    // makes the button

        void OnShowHideDevButtonsClick();

    private:
        bool isOpen_ = false;
    };
}
