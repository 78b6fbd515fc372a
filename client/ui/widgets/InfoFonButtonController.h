#pragma once

#include "platform/interface/Button.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // A help text that pops up beside its button.
    struct InfoFonButtonController : Component
    {
        Required<Platform::Text> Text;
        Required<Button> CloseButton;

        FIELDS_AFTER(Component, Text, CloseButton)

        // Lets a button open one; without a text the button is hidden. The id says what was explained.
        static void Init(Button& openButton, const std::string& info, const std::string& id);

        void OnWake() override;
        void Show(const std::string& info);
    };
}
