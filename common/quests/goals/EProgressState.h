#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // A node of the progress tree: Open and the number of its steps taken; None is an empty place.
    ENUM(EProgressState, int, None = -2, Hide, Blocked, Open, Complete1, Complete2, Complete3, Complete4, CompleteAll)
}
