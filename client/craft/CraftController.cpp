/*
 * Defines the records and the Init function of CraftController.
 */
#include "client/craft/CraftController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(CraftController)

    void CraftController::Init()
    {
        NOT_BUILT;
    }
}
