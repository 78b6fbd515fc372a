#include "client/battle/buildings/ZRelocatorController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(ZRelocatorController)

    void ZRelocatorController::Show()
    {
        NOT_BUILT;
    }
}
