/*
 * Registers the records of a component that adds no fields to its base.
 */
#include "client/terrain/BonusBoxController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(BonusBoxController)

    void BonusBoxController::ShowCollections()
    {
        NOT_BUILT;
    }
}
