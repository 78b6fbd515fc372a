#pragma once

#include "platform/interface/Button.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // A button with its text.
    struct TextButtonController : Component
    {
        Required<Platform::Button> Button;
        Required<Platform::Text> Text;

        FIELDS_AFTER(Component, Button, Text)
    };

    struct TwoTextButtonController : Component
    {
        Required<Platform::Button> Button;
        Required<Text> Name, Count;

        FIELDS_AFTER(Component, Button, Name, Count)
    };

    // The two buttons of a value that can be adjusted.
    struct LineControl
    {
        Link<Button> ButtonPlus, ButtonMinus;

        FIELDS(ButtonPlus, ButtonMinus)
    };
}
