#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Gives the badge beside it the number of all unread messages: for the button that opens the chat.
    struct UnreadTotal : Component
    {
        FIELDS_AFTER(Component)

        void OnEnable() override;

    private:
        void Show();
    };
}
