#pragma once

#include "base/Enum.h"

namespace Trelvane::Client
{
    // What happened to a building of the loaded terra.
    ENUM(EBuildingAction, int, AddLoad, AddNew, Remove, Update)
}
