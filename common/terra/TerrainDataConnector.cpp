/*
 * Builds the text code of one edge, its number followed by its half, for the side that a rotation
 * selects; ToString lists the four numbers and then the four halves, both in the order N, E, S, W.
 */
#include "common/terra/TerrainDataConnector.h"

#include <fmt/format.h>

namespace Trelvane::Common
{
    std::string TerrainDataConnector::GetNorth(ETerraConnectorRotate rotate) const
    {
        switch (rotate)
        {
        case ETerraConnectorRotate::None: return std::to_string(N) + SubN;
        case ETerraConnectorRotate::Clockwize90: return std::to_string(E) + SubE;
        case ETerraConnectorRotate::Clockwize180: return std::to_string(S) + SubS;
        case ETerraConnectorRotate::Clockwize270: return std::to_string(W) + SubW;
        default: return "1000";
        }
    }

    std::string TerrainDataConnector::ToString() const
    {
        return fmt::format("{0}-{1}-{2}-{3}/{4}-{5}-{6}-{7}", N, E, S, W, SubN, SubE, SubS, SubW);
    }
}
