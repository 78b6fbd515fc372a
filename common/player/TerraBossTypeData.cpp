#include "common/player/TerraBossTypeData.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    std::span<const TerraBossType> Bosses()
    {
        NOT_BUILT_VALUE;
    }

    const TerraBossType* GetBossType(EMob type)
    {
        NOT_BUILT_VALUE;
    }
}
