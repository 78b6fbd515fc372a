#pragma once

#include <vector>

#include "client/heroes/growth/StatInfoController.h"
#include "client/ui/PoolInstancer.h"
#include "common/equipment/combat/EParamType.h"
#include "platform/interface/Rectangle.h"
#include "platform/interface/SnapList.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The pages that explain a group of the statistics, beside that group.
    struct StatInfoPagesController : Component
    {
        Required<StatInfoController> Prefab;
        Required<Object> Root;
        Required<SnapList> Snap;
        Required<Object> PagesNavigation; // a dot for each page
        Required<Rectangle> Corner;       // points at the group

        FIELDS_AFTER(Component, Prefab, Root, Snap, PagesNavigation, Corner)
        OPERATIONS(&StatInfoPagesController::Next)

        // The row of the group is 0 to 2, from above.
        void Show(const std::vector<EParamType>& infos, int row, bool isRight);
        void Next();

    private:
        PoolInstancer<EParamType, StatInfoController> pool_;
    };
}
