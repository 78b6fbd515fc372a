#pragma once

#include <array>
#include <utility>

#include "common/terra/positions/MapPos.h"
#include "common/terra/positions/TerraPos.h"
#include "common/util/EHitSideAnimation.h"

namespace Trelvane::Common
{
    struct Building;
}

// From map cells to places in the world and back, and the surroundings of a cell.
namespace Trelvane::Common::PositionExt
{
    TerraPos GetCentrTerraPos(const MapPos& mapCoo);
    TerraPos GetTerraPos(const Building& b);

    // The cell with the nearest middle.
    MapPos GetMapPos(const TerraPos& pos);
    MapPos GetMapPos(const Building& b);

    // Moved on each axis by -radius to radius, both included; the height stays.
    TerraPos GetRandonPointInRect(const TerraPos& pos, int radius);

    bool IsInRadius(const TerraPos& v1, const TerraPos& v2, float radius); // a square, heights do not matter

    // The cell and its eight neighbours, and the four that share an edge with it.
    std::array<MapPos, 9> MakeNearCoordsSet(int x, int y);
    std::array<MapPos, 4> MakeNearCoordsSetBorders(int x, int y);
    inline auto MakeNearCoordsSet(const MapPos& pos)
    {
        return MakeNearCoordsSet(pos.X, pos.Y);
    }
    inline auto MakeNearCoordsSetBorders(const MapPos& pos)
    {
        return MakeNearCoordsSetBorders(pos.X, pos.Y);
    }

    EHitSideAnimation AngleToSide(float angle); // in degrees

    template <class List>
    void Switch(List& list, int i1, int i2)
    {
        std::swap(list[static_cast<size_t>(i1)], list[static_cast<size_t>(i2)]);
    }
}
