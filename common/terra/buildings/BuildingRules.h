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

    // Each level makes the whole time of building longer. One that is still rising is ready when it would have been.
    inline void RaiseTo(Building& building, int up)
    {
        const int time = building.GetBuildTime();
        building.Up = up;
        if (building.IsBuild())
            building.T -= building.GetBuildTime() - time;
    }

    // One of the old buildings of a land.
    inline bool CanBeRestored(const Building& ruin)
    {
        return !ruin.IsLanding() && ruin.GetGroupType() != EBuildingGroup::Terras;
    }
}
