#pragma once

#include <string_view>

namespace Trelvane::Common
{
    struct BaseMap;
    struct TerraTrigger;

    // What a player can have renewed on his cells: what was emptied, and what has not grown yet.
    struct LandRenewal
    {
        static bool IsDue(const TerraTrigger& trigger);
        static bool IsDue(const BaseMap& map, std::string_view owner);
    };
}
