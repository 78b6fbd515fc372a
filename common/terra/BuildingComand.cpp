/*
 * Defines the constructor and the text form of BuildingComand with the NOT_BUILT macros, without
 * using the building or the action passed in.
 */
#include "common/terra/BuildingComand.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    BuildingComand::BuildingComand(Ref<Common::Building> building, EBuildingComand action)
    {
        NOT_BUILT;
    }

    std::string BuildingComand::ToString() const
    {
        NOT_BUILT_VALUE;
    }
}
