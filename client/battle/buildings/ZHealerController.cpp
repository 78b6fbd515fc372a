#include "client/battle/buildings/ZHealerController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(ZHealerController)

    void ZHealerController::BuildingOnClick()
    {
        NOT_BUILT;
    }
}
