#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // How one exchange of blows ended.
    ENUM(CalcResultTypes2, int, None, FWinWin, FLoseLose, FWinLose1, FWinLose2, FLoseWin1, FLoseWin2, PWinLose,
         PLoseWin, PEqualWinLose, PEqualLoseWin)
}
