#pragma once

#include <string_view>

namespace Trelvane::Server
{
    // What the model of a land has for yellow drones before anybody has cleared any.
    struct LandBlocks
    {
        int Cubes = 0;
        int BrownRocks = 0;

        static LandBlocks Of(std::string_view land); // by its Id; a land that isn't ordinary has none
    };
}
