/*
 * Removes pieces near the four edges of a map at random, working directly on the caller's
 * GeneratedMapData. GenerateObryvs draws the places and TryAddObryv decides whether each may go.
 */
#include "common/terra/generation/ObryvGenerator.h"

#include <algorithm>

#include "common/terra/positions/PositionExt.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    void ObryvGenerator::GenerateObryvs(int count, int size)
    {
        if (size < 1)
            return;
        const int width = GenMap.Width, height = GenMap.Height;
        int removed = 0;
        // Tries may fail, so ten rounds per wanted piece bound the loop. A round visits all four
        // edges before the count is compared again.
        for (int i = 0; i < count * 10 && removed < count; ++i)
        {
            // From the west, the east, the north and the south; the column is drawn before the row.
            const int west = Util::Rand(size);
            // One coordinate is drawn in its own statement because C++ does not fix the order in
            // which arguments are evaluated.
            removed += TryAddObryv(west, Util::Rand(height));
            const int east = width - 1 - Util::Rand(size);
            removed += TryAddObryv(east, Util::Rand(height));
            int column = Util::Rand(width);
            removed += TryAddObryv(column, Util::Rand(size));
            column = Util::Rand(width);
            removed += TryAddObryv(column, height - 1 - Util::Rand(size));
        }
    }

    int ObryvGenerator::TryAddObryv(int x, int y)
    {
        const auto* piece = GenMap.GetTerraOrNull(x, y);
        // Silver pieces are kept, and an empty place does not count as a removal.
        if (!piece || piece->IsSilver())
            return 0;
        const auto near = PositionExt::MakeNearCoordsSetBorders(x, y);
        // A piece with all its near places occupied stays, so cliffs grow from existing gaps
        // instead of opening holes inside the land.
        if (std::ranges::all_of(near, [this](const auto& pos) { return GenMap.GetTerraOrNull(pos.X, pos.Y); }))
            return 0;
        GenMap.At(x, y).reset();
        return 1;
    }
}
