#include "client/lobby/rewards/DefeatUIController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(DefeatUIController)

    void DefeatUIController::Respawn(Common::ERespawnPos)
    {
        NOT_BUILT;
    }
}
