#include "client/lobby/rewards/LootboxUIController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(LootboxUIController)

    void LootboxUIController::SetNewAwardPoints(int)
    {
        NOT_BUILT;
    }

    void LootboxUIController::Init(const Ref<Lootbox>&)
    {
        NOT_BUILT;
    }

    void LootboxUIController::Show()
    {
        NOT_BUILT;
    }

    void LootboxUIController::StartCollectAnim()
    {
        NOT_BUILT;
    }
}
