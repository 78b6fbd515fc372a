/*
 * Holds the RECORDS entry of GridCell, the component for a place on the grid.
 */
#include "client/base/GlobalGridController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(GridCell)

    GridCell* GlobalGridController::GetNearestCellForBuilding(const Common::Building&, int)
    {
        NOT_BUILT_VALUE;
    }
}
