#pragma once

#include <string>

#include "base/Fields.h"
#include "common/terra/ETerraType.h"

namespace Trelvane::Common
{
    // What the four edges of a terra template look like. Neighbouring pieces join where the codes fit.
    struct TerrainDataConnector
    {
        int N = 0; // number of the edge's shape; -1: nothing joins here
        int E = 0;
        int S = 0;
        int W = 0;
        std::string SubN; // the half of the shape: L and P fit each other
        std::string SubE;
        std::string SubS;
        std::string SubW;

        FIELDS(N, E, S, W, SubN, SubE, SubS, SubW)

        // The code of the edge that looks north when the piece is turned: "13P".
        std::string GetNorth(ETerraConnectorRotate rotate) const;

        std::string ToString() const;
    };
}
