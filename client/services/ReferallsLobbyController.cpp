#include "client/services/ReferallsLobbyController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(ReferallsLobbyController)

    void ReferallsLobbyController::SendReferalToServer()
    {
        NOT_BUILT;
    }

    void ReferallsLobbyController::ChengeReferalCode()
    {
        NOT_BUILT;
    }
}
