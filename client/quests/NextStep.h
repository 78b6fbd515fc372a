#pragma once

#include "platform/interface/Button.h"

namespace Trelvane::Client
{
    // Yellow is what the player most likely does next, and nothing else on the page. The button may not have woken yet.
    inline void ShowAsNextStep(Button& button, bool isNext)
    {
        const auto& plate = Theme::Current().PlateOf(isNext ? "Main" : "Button");
        button.GetComponent<Image>()->Sprite = plate.Normal;
        button.HighlightedSprite = plate.Highlighted;
        button.PressedSprite = plate.Pressed;
        button.DisabledSprite = plate.Disabled;
        button.GetComponentBelow<Text>(true)->Color = plate.Text;
    }
}
