#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // None: not there at all; NotActive: there, but without effect for now.
    ENUM(EActiveStatus, int, None, NotActive, Active)
}
