#include "client/lobby/AccountProgressController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(AccountProgressController)

    void AccountProgressController::Show()
    {
        NOT_BUILT;
    }
}
