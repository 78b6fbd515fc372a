#pragma once

#include <concepts>
#include <string>

namespace Trelvane::Common
{
    // What has a position id, the key under which maps and timers keep it: MapPos, TerraPos, Building.
    template <class T>
    concept IPosition = requires(const T& position) {
        { position.GetIdFromPos() } -> std::convertible_to<std::string>;
    };
}
