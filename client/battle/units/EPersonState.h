#pragma once

#include "base/Enum.h"

namespace Trelvane::Client
{
    // What a unit is busy with; in any state but Wait it neither changes its attack nor casts.
    ENUM(EPersonState, int, Wait, Cast, Dead, Galop, Crawl, Stun)

    // When the health bar over a unit is seen. Auto: while it is hurt.
    ENUM(EShowHealth, int, Auto, Show, ShowAlwase, Hide)
}
