#include "client/ui/abilities/ActionsPanelBonusController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(ActionsPanelBonusController)

    void ActionsPanelBonusController::OnWake()
    {
        NOT_BUILT;
    }

    void ActionsPanelBonusController::CreateListAbilities()
    {
        NOT_BUILT;
    }

    void ActionsPanelBonusController::ShowBonus()
    {
        NOT_BUILT;
    }

    void ActionsPanelBonusController::Move(const UseAbility&)
    {
        NOT_BUILT;
    }
}
