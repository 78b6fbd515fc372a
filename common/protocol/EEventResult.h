#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // What a handler answers that may stop what it is told of.
    ENUM(EEventResult, uint8_t, None, Cancel)
}
