/*
 * Turns a place and a size into the first and last cell centres covered, which Overlaps then
 * compares, ends included.
 */
#include "common/terra/buildings/Footprint.h"

#include "common/terra/buildings/Building.h"

namespace Trelvane::Common
{
    namespace
    {
        int CellOf(int coordinate, int size)
        {
            // Clearing the lowest bit turns 7 into 6, and -3 into -4.
            return size % 2 == 0 ? coordinate & ~1 : coordinate;
        }
    }

    Footprint::Footprint(int x, int z, int size)
    {
        // Size 2 at 6 covers 6 to 8; size 3 covers 4 to 8.
        const int before = Step * ((size - 1) / 2), after = Step * (size / 2);
        MinX = x - before;
        MaxX = x + after;
        MinZ = z - before;
        MaxZ = z + after;
    }

    Footprint::Footprint(const Building& building)
        : Footprint(CellOf(building.X, building.GetSize()), CellOf(building.Z, building.GetSize()), building.GetSize())
    {
    }

    bool Footprint::Overlaps(const Footprint& other) const
    {
        return MinX <= other.MaxX && other.MinX <= MaxX && MinZ <= other.MaxZ && other.MinZ <= MaxZ;
    }
}
