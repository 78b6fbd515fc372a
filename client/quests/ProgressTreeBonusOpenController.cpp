#include "client/quests/ProgressTreeBonusOpenController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(ProgressTreeBonusOpenController)

    void ProgressTreeBonusOpenController::ShowItems(const std::vector<Common::AnyItem>&)
    {
        NOT_BUILT;
    }
}
