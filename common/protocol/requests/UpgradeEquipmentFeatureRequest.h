#pragma once

#include <string>

#include "base/Fields.h"

namespace Trelvane::Common
{
    struct UpgradeEquipmentFeatureRequest
    {
        std::string Id; // of the item
        int Index = 0;  // of the feature

        FIELDS(Id, Index)
    };
}
