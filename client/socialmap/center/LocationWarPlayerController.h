#pragma once

#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct ChatUserResult;
    struct LocationWarPlayer;
}

namespace Trelvane::Client
{
    // One of the best players of a war, or of an operation.
    struct LocationWarPlayerController : Component
    {
        Required<Platform::Button> Button;
        Required<Image> Portret, Medals;
        Required<Text> Name;

        FIELDS_AFTER(Component, Button, Portret, Medals, Name)

        void Show(const LocationWarPlayer& player);
        void Show(const ChatUserResult& player);
    };
}
