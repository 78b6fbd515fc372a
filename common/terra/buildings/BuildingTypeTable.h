/*
 * Declares the rows from which BuildingTypeData builds its catalogue.
 */
#pragma once

#include <vector>

#include "common/terra/buildings/BuildingType.h"

namespace Trelvane::Common::BuildingTypeTable
{
    extern const std::vector<BuildingType> Rows; // by name
}
