#pragma once

#include <string>
#include <vector>

#include "base/Fields.h"
#include "base/OrderedMap.h"
#include "platform/objects/Link.h"

namespace Trelvane::Client
{
    struct BoxController;

    // The chests of a terra that were opened, as the player's folder keeps them.
    struct SaveList
    {
        OrderedMap<std::string, bool> List; // by the chests' save names

        FIELDS(List)

        SaveList() = default;
        explicit SaveList(const std::vector<Link<BoxController>>& boxes);
    };
}
