#include "client/heroes/growth/ChangeLeagueController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(ChangeLeagueController)

    void ChangeLeagueController::Show(bool)
    {
        NOT_BUILT;
    }
}
