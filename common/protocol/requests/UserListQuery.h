/*
 * Combines the page, the filters and the order of the list. Group and Order share one enum, so a
 * mix-up compiles. Count stands before Skip, unlike in RatingQuery.
 */
#pragma once

#include <string>

#include "base/Fields.h"
#include "common/protocol/people/ERatingOrder.h"

namespace Trelvane::Common
{
    // Asks for a page of a list of players.
    struct UserListQuery
    {
        int Count = 10;
        int Skip = 0;
        bool SameLevel = false;
        ERatingOrder Group = ERatingOrder::None;
        ERatingOrder Order = ERatingOrder::None;
        std::string Name;
        std::string Login;
        std::string Filtr;

        FIELDS(Count, Skip, SameLevel, Group, Order, Name, Login, Filtr)
    };
}
