#pragma once

#include "platform/interface/Button.h"

namespace Trelvane::Client
{
    // Yellow is what the player most likely does next, and nothing else on the page.
    inline void ShowAsNextStep(Button& button, bool isNext)
    {
        const auto& plate = Platform::Theme::Current().PlateOf(isNext ? "Main" : "Button");
        button.Image->Sprite = plate.Normal;
        button.HighlightedSprite = plate.Highlighted;
        button.PressedSprite = plate.Pressed;
        button.DisabledSprite = plate.Disabled;
        button.Caption->Color = plate.Text;
    }
}
