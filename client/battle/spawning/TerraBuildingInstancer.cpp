#include "client/battle/spawning/TerraBuildingInstancer.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(TerraBuildingInstancer)

    void TerraBuildingInstancer::Init()
    {
        NOT_BUILT;
    }

    Ref<Building> TerraBuildingInstancer::GetBuildModel() const
    {
        NOT_BUILT_VALUE;
    }
}
