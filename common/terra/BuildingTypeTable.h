/*
 * Declares the one shared table of building kinds, stored by value and const, so pointers to its
 * rows stay valid as long as the table exists.
 */
#pragma once

#include <vector>

#include "common/terra/BuildingType.h"

namespace Trelvane::Common::BuildingTypeTable
{
    // Only declared here and defined in one source file. Static initializers in other source files
    // must not read it, as the order of initialization between them is not fixed. Elements are
    // plain BuildingType values, so a derived kind would lose its own part if stored here.
    extern const std::vector<BuildingType> Rows; // by name
}
