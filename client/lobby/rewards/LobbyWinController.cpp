#include "client/lobby/rewards/LobbyWinController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(LobbyWinController)

    void LobbyWinController::ShowWin(const Ref<Common::WinResult>&)
    {
        NOT_BUILT;
    }
}
