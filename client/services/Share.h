#pragma once

#include "platform/interface/Button.h"

namespace Trelvane::Client
{
    // Invites a friend: shows what the next one earns the player, and a button that sends the link.
    struct Share : Component
    {
        Required<Text> ShareText, ItemText;
        Required<Button> ShareButton;
        Required<Image> Reward;
        Color colortick{1, 0.82F, 0.35F, 1}; // the button's pulse

        FIELDS_AFTER(Component, ShareText, ItemText, ShareButton, Reward, colortick)

        void Show();

    private:
        static void TextSharingClick();
    };
}
