#pragma once

#include "common/social/SocialMapInfo.h"

namespace Trelvane::Common
{
    // A map full of neighbours, for a server on which nobody else plays yet, and for simulations.
    struct SocialMapSample
    {
        static constexpr int Groups = 4;

        // Four groups, with raised buildings, mines, lairs and their monsters. Players can join the groups.
        static Ref<SocialMapInfo> Create(ELocation location, int playersInGroup = 4);
    };
}
