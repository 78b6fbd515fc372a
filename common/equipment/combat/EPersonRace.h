#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // The build of a fighter; only humanoids have armour parts.
    ENUM(EPersonRace, int, None, Humanoid, Turret, Bug, Demon, Anomaly)
}
