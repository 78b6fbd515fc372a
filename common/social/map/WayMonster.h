#pragma once

#include "common/social/map/BiomInfo.h"

namespace Trelvane::Common
{
    struct SocialMapBuildingBiom;

    // A way on which monsters walk, and the buildings that they strike when they run off its ends.
    struct WayMonster
    {
        Ref<SocialMapBuildingBiom> TargetStart; // either may be none
        Ref<SocialMapBuildingBiom> TargetEnd;
        std::vector<BiomInfo::Point> Way;

        FIELDS(TargetStart, TargetEnd, Way)

        WayMonster() = default;
        WayMonster(Ref<SocialMapBuildingBiom> start, Ref<SocialMapBuildingBiom> end,
                   std::vector<BiomInfo::Point> points);
    };
}
