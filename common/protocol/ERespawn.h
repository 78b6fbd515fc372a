#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // How a respawn is paid.
    ENUM(ERespawn, int, Default, Fial, Crystal, Social, Tutor, Skill)
}
