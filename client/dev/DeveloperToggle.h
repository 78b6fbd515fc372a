#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The button that shows and hides the developers' console, and the decision who gets it. It opens no rights: whose
    // account is a developer's, the server says at the login, and asks for it again at every command.
    struct DeveloperToggle : Component
    {
        static constexpr const char* NoRights = "This account has no rights of a developer";

        static inline bool IsAdmin = false; // debug keys, figures and cheats are shown

        FIELDS_AFTER(Component)
        OPERATIONS(&DeveloperToggle::OnShowHideDevButtonsClick)

        static void TryInitDev(); // once, when the game starts: for test environments, and for developers' devices
        static bool TestById();   // this device is on the developers' list
        static void InitDev();    // makes the button, unless it is there
        static bool HasRights();  // the account that is logged in is a developer's

        void OnShowHideDevButtonsClick();

    private:
        bool isOpen_ = false;
    };
}
