#pragma once

#include <string>

#include "base/Fields.h"
#include "base/OrderedMap.h"
#include "base/Ref.h"

namespace Trelvane::Common
{
    struct BaseTerra;
    struct PlayerBuildings;

    // For developers: the map as the server has it.
    struct DebugData
    {
        Ref<BaseTerra> Terra;
        OrderedMap<std::string, Ref<PlayerBuildings>> Buildings; // by player id

        FIELDS(Terra, Buildings)
    };
}
