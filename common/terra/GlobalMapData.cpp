/*
 * Gives the grid of GlobalMapData its size, one column of cells for each x.
 */
#include "common/terra/GlobalMapData.h"

namespace Trelvane::Common
{
    // Map gets width columns of height cells each, so it is indexed [x][y]; the centre stays at 0,
    // 0. Neither size may be negative, because the cast to size_t would turn it into a huge count.
    GlobalMapData::GlobalMapData(int width, int height)
        : Map(static_cast<size_t>(width), BaseMap::Cells(static_cast<size_t>(height))), Width(width), Height(height)
    {
    }
}
