/*
 * Holds the chat counters as one record: three plain totals and a map of counts keyed by text,
 * printed together by ToString.
 */
#pragma once

#include <string>

#include "base/Fields.h"
#include "base/OrderedMap.h"

namespace Trelvane::Common
{
    // For developers: how much the players chat.
    struct ChatInfo
    {
        int All = 0;
        int Friends = 0;
        int NotFriends = 0;
        OrderedMap<std::string, int> OverAll;

        FIELDS(All, Friends, NotFriends, OverAll)

        std::string ToString() const;
    };
}
