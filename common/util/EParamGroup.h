#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // The groups in which the parameters of heroes and items are shown.
    ENUM(EParamGroup, int, Style, Fisic, Navik, Pervichka, Time, Evasion, Energy)
}
