#include "client/battle/map/BadController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(BadController)

    void BadController::OnStart()
    {
        NOT_BUILT;
    }

    void BadController::OnFrame()
    {
        NOT_BUILT;
    }
}
