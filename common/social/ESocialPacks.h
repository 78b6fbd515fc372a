#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // The bundles that players give one another.
    ENUM(ESocialPacks, int, Gold, LifeSocial, Drons, Mobs)
}
