#pragma once

#include <string>

#include "base/Enum.h"
#include "base/Fields.h"
#include "common/social/ESocialPacks.h"

namespace Trelvane::Common
{
    ENUM(ESocialMapGiftCommand, int, CreateGift, AcceptGift)

    // Sends a gift on the social map, or accepts one.
    struct SocialGiftCommand
    {
        std::string UserId; // the other player: who receives the gift, or who sent it
        ESocialPacks GiftId = ESocialPacks::Gold;
        ESocialMapGiftCommand Command = ESocialMapGiftCommand::CreateGift;

        FIELDS(UserId, GiftId, Command)

        std::string ToString() const;
    };
}
