#pragma once

#include "client/lobby/AchivementController.h"
#include "client/ui/PoolInstancerController.h"
#include "common/operations/AchivementType.h"

namespace Trelvane::Client
{
    // All achievements, each with how far the player has come.
    struct AchivementListController : PoolInstancerController<AchivementType, AchivementController>
    {
        FIELDS_AFTER(Component, Prefab, Root)

        void Show();
        void CloseAll();
    };
}
