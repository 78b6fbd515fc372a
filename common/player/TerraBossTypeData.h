#pragma once

#include <span>
#include <vector>

#include "common/player/goods/AnyItem.h"
#include "common/quests/goals/EMainTarget.h"
#include "common/terra/EMob.h"

namespace Trelvane::Common
{
    // One kind of terra boss.
    struct TerraBossType
    {
        EMob Id = EMob::No;
        std::vector<EMainTargetGroup> Targets; // he works on one of them
        std::vector<AnyItem> Rewards;          // their count is the chance in percent
    };
}

namespace Trelvane::Common::TerraBossTypeData
{
    std::span<const TerraBossType> Bosses();
    const TerraBossType* GetBossType(EMob type); // nullptr for anyone else
}
