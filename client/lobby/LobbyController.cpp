#include "client/lobby/LobbyController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(LobbyController)

    void LobbyController::ShowRegistration()
    {
        NOT_BUILT;
    }
}
