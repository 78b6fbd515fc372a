#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Gives the badge beside it the number of unread messages that the chat panel leads to: for the button that opens
    // it.
    struct UnreadTotal : Component
    {
        FIELDS_AFTER(Component)

        void OnEnable() override;

    private:
        void Show();
    };
}
