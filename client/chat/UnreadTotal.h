#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    int CountWishes(); // for friendship, and invitations, which wait for the player's answer

    // Gives the badge beside it the number of unread messages and wishes for friendship that the chat panel leads to:
    // for the button that opens it, and for the tab of friends and neighbours.
    struct UnreadTotal : Component
    {
        bool IsOfFriends = false; // theirs and the neighbours' alone

        FIELDS_AFTER(Component, IsOfFriends)

        void OnEnable() override;

    private:
        void Show();
    };
}
