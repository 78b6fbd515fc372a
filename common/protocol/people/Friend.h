/*
 * Gives the kinds of acquaintance a common base with an id and a state. Its virtual destructor
 * makes the base polymorphic, which lets FriendList::Change cast an entry to the kind its list
 * holds.
 */
#pragma once

#include <string>
#include <string_view>

#include "base/Fields.h"
#include "common/protocol/people/EFriend.h"

namespace Trelvane::Common
{
    // Somebody the player knows.
    struct BaseFriend
    {
        std::string Id; // the other player's
        EFriendState State = EFriendState::None;

        FIELDS(Id, State)

        virtual ~BaseFriend() = default;
    };

    struct Friend : BaseFriend
    {
        int AddDate = 0; // global second

        FIELDS_AFTER(BaseFriend, AddDate)

        std::string ToString() const;
    };
}
