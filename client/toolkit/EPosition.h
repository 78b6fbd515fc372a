#pragma once

#include "base/Enum.h"

namespace Trelvane::Client
{
    // A side of a panel.
    ENUM(EPosition, int, Top, Right, Bottom, Left)
}
