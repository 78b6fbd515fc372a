/*
 * Carries unread counts, one overall and one for each player listed; neither is derived from the
 * other here, so whoever fills the record sets both.
 */
#pragma once

#include <string>
#include <vector>

#include "base/Fields.h"

namespace Trelvane::Common
{
    struct ChatUnreadMessagesByPlayer
    {
        std::string PlayerId;
        int UnreadCount = 0;

        FIELDS(PlayerId, UnreadCount)

        std::string ToString() const;
    };

    struct ChatUnreadMessages
    {
        int UnreadCount = 0;
        std::vector<ChatUnreadMessagesByPlayer> ByPlayers;

        FIELDS(UnreadCount, ByPlayers)

        std::string ToString() const;
    };
}
