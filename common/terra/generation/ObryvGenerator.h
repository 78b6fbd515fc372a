#pragma once

#include "common/terra/generation/GeneratedMapData.h"

namespace Trelvane::Common
{
    // Breaks pieces off the edges of a new map, so that it ends in cliffs.
    class ObryvGenerator
    {
    public:
        explicit ObryvGenerator(GeneratedMapData& map) : GenMap(map) {}

        // Removes up to count pieces, none deeper than size from the edge.
        void GenerateObryvs(int count, int size);

        // 1 when the piece was removed, else 0.
        int TryAddObryv(int x, int y);

        GeneratedMapData& GenMap;
    };
}
