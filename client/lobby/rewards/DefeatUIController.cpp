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

    void DefeatUIController::Init(EDefeat)
    {
        NOT_BUILT;
    }

    void DefeatUIController::Show()
    {
        NOT_BUILT;
    }

    void DefeatUIController::DefaultRespawn(bool)
    {
        NOT_BUILT;
    }
}
