#pragma once

#include "base/Fields.h"
#include "base/Ref.h"
#include "common/protocol/people/EFriend.h"

namespace Trelvane::Common
{
    struct BaseFriend;
    struct ChatUserResult;

    // An entry of the friend list has changed.
    struct FriendChangeResult
    {
        Ref<BaseFriend> Friend; // of the class that belongs to the group
        Ref<ChatUserResult> User;
        EFriendGroup Group = EFriendGroup::None;

        FIELDS(Friend, User, Group)
    };
}
