#pragma once

#include "base/Fields.h"

namespace Trelvane::Common
{
    // Points won from bosses, for the mastery part of the hero's combat profile.
    struct BossPoints
    {
        int WillpowerBossPoints = 0;
        int ImprovmentsBossPoints = 0;
        int AdaptabilityBossPoints = 0;
        int EnduranceBossPoints = 0;

        FIELDS(WillpowerBossPoints, ImprovmentsBossPoints, AdaptabilityBossPoints, EnduranceBossPoints)
    };
}
