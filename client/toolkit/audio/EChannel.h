#pragma once

#include "base/Enum.h"

namespace Trelvane::Client
{
    // The group of the mixer that a sound goes through.
    ENUM(EChannel, int, Master, Music, UI, FX, Env, Speech, Spells)
}
