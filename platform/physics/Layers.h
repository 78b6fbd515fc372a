#pragma once

#include <cstdint>
#include <initializer_list>
#include <string_view>

namespace Trelvane::Platform
{
    // A set of layers, one bit for each.
    using LayerMask = uint32_t;

    // The names of the layers, which the file "Layers" among the assets lists. An object's layer is a number 0 to 31.
    class Layers
    {
    public:
        static constexpr int IgnoreRays = 2;
        static constexpr LayerMask All = ~0u;
        static constexpr LayerMask Seen = ~(1u << IgnoreRays); // what a ray meets unless it is told otherwise

        static int Number(std::string_view name); // -1, and a line in the log, for a name that is not listed
        static std::string_view Name(int number); // empty for a layer without one

        static constexpr LayerMask Mask(int number) { return 1u << number; }
        static LayerMask Mask(std::initializer_list<std::string_view> names);
    };
}
