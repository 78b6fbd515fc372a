/*
 * Registers the panel of the hero's abilities and holds the body of CastAbility.
 */
#include "client/ui/ActionsPanelController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(ActionsPanelController)

    void ActionsPanelController::CastAbility(Common::EUseAbility)
    {
        NOT_BUILT;
    }
}
