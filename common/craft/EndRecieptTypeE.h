#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // At which point a recipe's work ends.
    ENUM(EndRecieptTypeE, int, SaveReciept, EndFilled, EndSettleModule, EndMelting, EndReciept)
}
