/*
 * Holds the RECORDS entry of a component and its one method, Show.
 */
#include "client/quests/MainTargetUIController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(MainTargetUIController)

    void MainTargetUIController::Show()
    {
        NOT_BUILT;
    }
}
