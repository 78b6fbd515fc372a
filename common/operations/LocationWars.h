#pragma once

#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"

namespace Trelvane::Common
{
    enum class ELocation : int;
    struct LocationWar;

    // The wars of a group of locations.
    struct LocationWars
    {
        ELocation Location{};
        std::vector<Ref<LocationWar>> Wars;

        FIELDS(Location, Wars)

        LocationWars() = default;
        explicit LocationWars(ELocation location) : Location(location) {}

        Ref<LocationWar> GetWar(ELocation location) const; // or none
    };
}
