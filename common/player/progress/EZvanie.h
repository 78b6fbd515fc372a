#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // The player's title: Medals<colour group><lich group>, in the order in which titles outrank each other.
    ENUM(EZvanie, int, Medals00, Medals10, Medals01, Medals11, Medals20, Medals02, Medals21, Medals12, Medals22,
         Medals30, Medals03, Medals31, Medals13, Medals32, Medals23, Medals33)
}
