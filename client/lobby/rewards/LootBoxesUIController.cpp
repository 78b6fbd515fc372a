#include "client/lobby/rewards/LootBoxesUIController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(LootBoxesUIController)

    void LootBoxesUIController::Show(const std::vector<Ref<Common::Lootbox>>&)
    {
        NOT_BUILT;
    }
}
