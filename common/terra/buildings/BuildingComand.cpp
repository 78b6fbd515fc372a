/*
 * Pairs a building with the action meant for it, moving the passed Ref into the field, and prints
 * both through StringExtensions.
 */
#include "common/terra/buildings/BuildingComand.h"

#include "common/terra/buildings/Building.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Common
{
    BuildingComand::BuildingComand(Ref<Common::Building> building, EBuildingComand action)
        : Building(std::move(building)), Action(action)
    {
    }

    std::string BuildingComand::ToString() const
    {
        return StringExtensions::ToStringAll(*this);
    }
}
