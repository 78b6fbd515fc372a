#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // Short-lived effects in the scene. Each is a template of that name.
    ENUM(EVisualEffect, int, None)
}
