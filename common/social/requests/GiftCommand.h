#pragma once

#include <string>

#include "base/Fields.h"
#include "common/social/ESocialPacks.h"

namespace Trelvane::Common
{
    // Gives a player a pack from outside the social map.
    struct GiftCommand
    {
        std::string UserId; // who receives it
        ESocialPacks GiftId = ESocialPacks::Gold;

        FIELDS(UserId, GiftId)

        std::string ToString() const;
    };
}
