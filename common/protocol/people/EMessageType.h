#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // The kinds of chat.
    ENUM(EMessageType, int, Private = 1, System, World, Location, SubLocation, Sosedy, Korpus, Encounter, Brigada)
}
