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
        int Day = 0; // the last one that the server has ended, by its own count; 0: none yet

        FIELDS(Location, Wars, Day)

        LocationWars() = default;
        explicit LocationWars(ELocation location) : Location(location) {}

        Ref<LocationWar> GetWar(ELocation location) const; // or none
    };
}
