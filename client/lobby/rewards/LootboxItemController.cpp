#include "client/lobby/rewards/LootboxItemController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(LootboxItemController)

    void LootboxItemController::Init(const VictoryPrize&, int, bool)
    {
        NOT_BUILT;
    }

    void LootboxItemController::ShowEquipment(const VictoryPrize&)
    {
        NOT_BUILT;
    }

    void LootboxItemController::ShowProck(const BaseEquipment&)
    {
        NOT_BUILT;
    }

    void LootboxItemController::ShowExistsImage(const BaseEquipment&)
    {
        NOT_BUILT;
    }

    void LootboxItemController::SelectShow()
    {
        NOT_BUILT;
    }
}
