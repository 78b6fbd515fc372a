#pragma once

namespace Trelvane::Common
{
    struct Building;

    // The cells of the build grid that something covers, by their centres. Those lie on even coordinates.
    struct Footprint
    {
        static constexpr int Step = 2;

        int MinX = 0, MaxX = 0, MinZ = 0, MaxZ = 0;

        // An odd size has its middle there; an even one reaches one cell further towards +x and +z.
        Footprint(int x, int z, int size);
        // One of an even size is placed between its cells, on odd coordinates.
        explicit Footprint(const Building& building);

        bool Overlaps(const Footprint& other) const;

        // Column after column, until a call answers true.
        template <class Visit>
        bool Any(Visit visit) const
        {
            for (int x = MinX; x <= MaxX; x += Step)
                for (int z = MinZ; z <= MaxZ; z += Step)
                    if (visit(x, z))
                        return true;
            return false;
        }
    };
}
