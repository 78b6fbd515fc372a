#pragma once

#include <string>

#include "base/Fields.h"
#include "base/OrderedMap.h"
#include "base/Ref.h"
#include "common/terra/ChangedTerraNode.h"

namespace Trelvane::Common
{
    struct TerraChangeCommand;

    // The edits of a cell's scene, by the path of the edited node.
    struct TerraChanges
    {
        OrderedMap<std::string, Ref<ChangedTerraNode>> Changes;

        FIELDS(Changes)

        // A later edit of the same node replaces the earlier one.
        void OnChange(const TerraChangeCommand& change);
    };

    struct TerraBuilding
    {
        TerraChanges Changes;

        FIELDS(Changes)
    };

    struct TerraBuildings
    {
        OrderedMap<std::string, TerraBuilding> Buildings;

        FIELDS(Buildings)
    };
}
