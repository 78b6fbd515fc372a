#pragma once

#include <string>
#include <vector>

#include "base/Fields.h"
#include "base/OrderedMap.h"
#include "base/Ref.h"

namespace Trelvane::Common
{
    struct BaseTerra;
    struct Building;

    // For developers: the map as the server has it.
    struct DebugData
    {
        Ref<BaseTerra> Terra;
        OrderedMap<std::string, std::vector<Ref<Building>>> Buildings; // by player id

        FIELDS(Terra, Buildings)
    };
}
