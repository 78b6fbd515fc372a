#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Gives the badge beside it the number of unread messages that the chat panel leads to: for the button that opens
    // it, and for the tab of friends and neighbours.
    struct UnreadTotal : Component
    {
        bool IsOfFriends = false; // theirs and the neighbours' alone

        FIELDS_AFTER(Component, IsOfFriends)

        void OnEnable() override;

    private:
        void Show();
    };
}
