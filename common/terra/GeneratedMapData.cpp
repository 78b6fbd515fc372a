/*
 * Defines the constructor and the two lookups of GeneratedMapData, each with a not-built macro as
 * its whole body; the lookups, which return something, use the value form.
 */
#include "common/terra/GeneratedMapData.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    GeneratedMapData::GeneratedMapData(int width, int height)
    {
        NOT_BUILT;
    }

    const MapTerraInfoForGeneration* GeneratedMapData::GetTerraOrNull(int x, int y) const
    {
        NOT_BUILT_VALUE;
    }

    std::array<std::string, 4> GeneratedMapData::GetSides(int x, int y, int nextx, int nexty) const
    {
        NOT_BUILT_VALUE;
    }
}
