#include "client/battle/buildings/ZTeleportController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(ZTeleportController)

    Color ZTeleportController::GetColor(int)
    {
        NOT_BUILT_VALUE;
    }
}
