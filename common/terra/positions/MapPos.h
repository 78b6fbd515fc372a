#pragma once

#include <string>
#include <string_view>

#include "base/Fields.h"
#include "common/timers/ETimer.h"

namespace Trelvane::Common
{
    struct TerrainDataDescription;
    struct TerraPos;

    // A cell of a location map. X runs along the world's x, Y against its z; a cell is 30 units wide.
    struct MapPos
    {
        static constexpr char IdSeparator = '_';
        static constexpr int MaxY = 10'000;

        int X = 0;
        int Y = 0;

        FIELDS(X, Y)

        MapPos() = default;
        MapPos(int x, int y) : X(x), Y(y) {}
        MapPos(float x, float y); // the nearest cell, an exact half goes to the even one

        std::string ToString() const; // "3,-2"

        // The key of the cell, "3_-2", and of a timer on it, "Harvester_3_-2".
        std::string GetIdFromPos() const;
        std::string GetIdFromPos(ETimer timer) const;
        static MapPos GetPosFromId(std::string_view id);

        // X * 10000 + Y: reads back only while X and Y do not have opposite signs.
        int GetIntIdFromPos() const;
        static MapPos GetPosFromId(int id);

        bool operator==(const MapPos&) const = default;
        bool IsEqual(const MapPos& p) const { return *this == p; }
        bool IsEqual(const TerrainDataDescription& p) const;
        bool IsEqual(int x, int y) const { return X == x && Y == y; }

        // Within a square around the target, its border included.
        bool IsNear(const MapPos& target, int radius = 1) const;
        bool IsNear(const TerrainDataDescription& target, int radius = 1) const;

        int GetMapDistance(const TerrainDataDescription& target) const; // steps along the grid

        // The middle of the cell, moved on each axis by -radius to radius - 1.
        TerraPos GetRandomPos(int radius) const;
    };
}
