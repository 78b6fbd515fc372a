#pragma once

#include "platform/interface/Button.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // A help text that one button opens and a tap on it closes.
    struct InfoController : Component
    {
        Required<Platform::Text> Text;
        Required<Button> OpenButton, CloseButton; // the text lies on the second
        Link<Object> ForHide;                     // gone while the help is shown

        FIELDS_AFTER(Component, Text, OpenButton, CloseButton, ForHide)

        void OnWake() override;
        void Show(bool help);
    };
}
