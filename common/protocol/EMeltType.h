#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // What a melting order or the choice of a next form is about.
    ENUM(EMeltType, int, None, Collection, Ally, Building, Dron, CollectionFree)
}
