/*
 * Looks up pieces of the generator's grid without running off its edges, and collects the edges
 * that a piece at a given place would have to meet.
 */
#include "common/terra/generation/GeneratedMapData.h"

#include "common/terra/positions/PositionExt.h"

namespace Trelvane::Common
{
    GeneratedMapData::GeneratedMapData(int width, int height)
        : Width(width), Height(height), Map(static_cast<size_t>(width), std::vector<Piece>(static_cast<size_t>(height)))
    {
    }

    const MapTerraInfoForGeneration* GeneratedMapData::GetTerraOrNull(int x, int y) const
    {
        if (IsOutOfMap(x, y))
            return nullptr;
        const auto& piece = At(x, y);
        return piece ? &*piece : nullptr;
    }

    std::array<std::string, 4> GeneratedMapData::GetSides(int x, int y, int nextx, int nexty) const
    {
        struct Neighbour
        {
            int X, Y;
            int Back; // degrees from the neighbour to the place
        };
        // Clockwise from north: the northern neighbour looks back south, at 180. The western one
        // looks back east, at 90 plus a full turn, 450.
        const std::array<Neighbour, 4> near{{{x, y - 1, 180}, {x + 1, y, 270}, {x, y + 1, 360}, {x - 1, y, 450}}};

        std::array<std::string, 4> sides;
        for (size_t i = 0; i < near.size(); ++i)
        {
            const auto* piece = GetTerraOrNull(near[i].X, near[i].Y);
            const bool isNext = near[i].X == nextx && near[i].Y == nexty;
            // The next place counts as a tunnel even while it is still empty, so this test comes
            // before the one for nothing.
            if (isNext || (piece && piece->IsTunnel()))
                sides[i] = TunnelSide;
            else if (!piece)
                sides[i] = NothingSide;
            else if (sides[i] = piece->GetDirection(near[i].Back); sides[i] == "-1")
                sides[i] = "999";
        }
        return sides;
    }
}
