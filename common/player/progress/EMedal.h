/*
 * Three kinds of target medal, numbered upwards from None.
 */
#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    ENUM(EMedal, int, None, TargetMain, TargetSave, TargetExplore)
}
