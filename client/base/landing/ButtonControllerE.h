#pragma once

#include "base/Enum.h"

namespace Trelvane::Client
{
    // What is done with the buildings that the player taps.
    ENUM(ButtonControllerE, int, None, Select, Upgrade, Build)
}
