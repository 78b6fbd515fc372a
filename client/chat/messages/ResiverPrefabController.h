#pragma once

#include "platform/interface/Button.h"

namespace Trelvane::Common
{
    struct ChatMessage;
}

namespace Trelvane::Client
{
    // A speech bubble: what was said, by whom and when.
    struct ResiverPrefabController : Component
    {
        Required<Platform::Text> UserName, Time, Text;
        Required<Image> TextCloud;
        Required<Image> Portret;
        Link<Button> SenderBtton;

        FIELDS_AFTER(Component, UserName, Time, Text, TextCloud, Portret, SenderBtton)

        // As wide as its words, up to the room that there is.
        void Show(const ChatMessage& message, float room);
        void Hide() { SetActive(false); }
    };
}
