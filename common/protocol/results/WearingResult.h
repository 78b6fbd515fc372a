#pragma once

#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"

namespace Trelvane::Common
{
    struct BaseEquipment;

    // What came of putting on an item.
    struct WearingResult
    {
        bool Success = false;
        std::vector<Ref<BaseEquipment>> TakeOffEquipments; // taken off to make room

        FIELDS(Success, TakeOffEquipments)
    };
}
