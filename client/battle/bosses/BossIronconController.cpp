#include "client/battle/bosses/BossIronconController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(BossIronconController)

    void BossIronconController::Beam()
    {
        NOT_BUILT;
    }

    void BossIronconController::Dome()
    {
        NOT_BUILT;
    }
}
