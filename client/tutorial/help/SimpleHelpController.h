#pragma once

#include "platform/interface/Button.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // A text over the window that asked for it; a tap takes it away.
    struct SimpleHelpController : Component
    {
        Required<Button> CloseButton, FonButton;
        Required<Platform::Text> Text;

        FIELDS_AFTER(Component, CloseButton, FonButton, Text)

        void Show(const std::string& text);

        void OnStart() override;
    };
}
