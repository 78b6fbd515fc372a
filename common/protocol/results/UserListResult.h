/*
 * Holds rows of users with their rating group; the asker's row has a field of its own, apart from
 * the list.
 */
#pragma once

#include <string>
#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"
#include "common/protocol/people/ERatingOrder.h"

namespace Trelvane::Common
{
    struct ChatUserResult;

    struct UserListResult
    {
        Ref<ChatUserResult> MainPlayer; // the row of who asked
        ERatingOrder Group = ERatingOrder::None;
        std::vector<Ref<ChatUserResult>> Players;

        FIELDS(MainPlayer, Group, Players)

        std::string ToString() const;
    };
}
