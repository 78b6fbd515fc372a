#pragma once

#include "common/terra/BaseMap.h"

namespace Trelvane::Common
{
    // A plain grid of cells around a centre.
    struct GlobalMapData
    {
        std::vector<BaseMap::Cells> Map; // [x][y]
        int CenterX = 0;
        int CenterY = 0;
        int Width = 0;
        int Height = 0;

        FIELDS(Map, CenterX, CenterY, Width, Height)

        GlobalMapData() = default;
        GlobalMapData(int width, int height);
    };
}
