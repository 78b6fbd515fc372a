#pragma once

#include "common/terra/buildings/Building.h"

// What client and server ask alike before a building is offered and before it is given.
namespace Trelvane::Common::BuildingRules
{
    // A relocator carries it off, to be put up elsewhere.
    inline bool CanBeRelocated(const Building& building)
    {
        return building.IsDestroing() && building.GetSize() == 1;
    }

    // One of the old buildings of a land.
    inline bool CanBeRestored(const Building& ruin)
    {
        return !ruin.IsLanding() && ruin.GetGroupType() != EBuildingGroup::Terras;
    }
}
