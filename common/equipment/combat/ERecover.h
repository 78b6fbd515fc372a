#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // Against whom a fighter recovers.
    ENUM(ERecover, int, No, FromStrong, FromEqual, FromAll)
}
