#pragma once

#include "base/Ref.h"
#include "platform/maths/Vector3.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    struct Building;
    struct TerraReward;
}

namespace Trelvane::Client
{
    // A free place of the grid on which buildings stand.
    struct GridCell : Platform::Component
    {
        Platform::Vector3 Center;
        Ref<Common::TerraReward> Reward;

        FIELDS_AFTER(Component)
    };

    // The grid itself.
    struct GlobalGridController
    {
        static inline bool _active = false; // the grid is shown

        static GridCell* GetNearestCellForBuilding(const Common::Building& building, int maxRadius);
    };
}
