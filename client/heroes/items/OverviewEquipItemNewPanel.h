#pragma once

#include "platform/interface/Button.h"
#include "platform/interface/Rectangle.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"
#include "platform/time/Tween.h"

namespace Trelvane::Client
{
    // The pulsing label on a card: the old piece, the new one, or the way to take the old one off.
    struct OverviewEquipItemNewPanel : Component
    {
        Required<Rectangle> NewPanel;
        Required<Platform::Button> Button;
        Required<Platform::Text> Text;
        float BlinkOneDirectionTime = 0.5f;
        float BlinkSize = 1.1f;

        FIELDS_AFTER(Component, NewPanel, Button, Text, BlinkOneDirectionTime, BlinkSize)

        void StartBlinking();
        void StopBlinking();

    private:
        Tween blinkTween_;
    };
}
