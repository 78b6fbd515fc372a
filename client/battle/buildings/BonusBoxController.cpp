#include "client/battle/buildings/BonusBoxController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(BonusBoxController)

    void BonusBoxController::ShowCollections()
    {
        NOT_BUILT;
    }

    void BonusBoxController::ShowCount(int)
    {
        NOT_BUILT;
    }

    void BonusBoxController::ShowBoxes(int)
    {
        NOT_BUILT;
    }

    void BonusBoxController::OnStart()
    {
        NOT_BUILT;
    }

    void BonusBoxController::OnDestroy()
    {
        NOT_BUILT;
    }
}
