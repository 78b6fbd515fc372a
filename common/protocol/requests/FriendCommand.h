/*
 * Carries one action on another player, together with the list it was made from. A default-built
 * command already says Add, so an empty Id is the sign that nothing was filled in.
 */
#pragma once

#include <string>

#include "base/Fields.h"
#include "common/protocol/people/EFriend.h"
#include "common/protocol/people/ERatingOrder.h"

namespace Trelvane::Common
{
    struct FriendCommand
    {
        std::string Id; // the other player's
        EFriendCommand Command = EFriendCommand::Add;
        ERatingOrder Group = ERatingOrder::None; // the list in which the player acted

        FIELDS(Id, Command, Group)

        FriendCommand() = default;
        FriendCommand(std::string id, EFriendCommand command, ERatingOrder group)
            : Id(std::move(id)), Command(command), Group(group)
        {
        }
    };
}
