#pragma once

#include <span>

#include "common/terra/EMob.h"

namespace Trelvane::Common
{
    struct TerraBossType;
}

// The kinds of terra bosses. The count of a reward is its chance in percent.
namespace Trelvane::Common::TerraBossTypeData
{
    std::span<const TerraBossType> Bosses();
    const TerraBossType* GetBossType(EMob type); // nullptr for anyone else
}
