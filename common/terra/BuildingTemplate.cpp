/*
 * Defines BuildingTemplate's move and the constructor of BuildingsContainer with NOT_BUILT;
 * neither body reads its arguments.
 */
#include "common/terra/BuildingTemplate.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    void BuildingTemplate::MoveToTerra(const TerrainDataDescription& terra)
    {
        NOT_BUILT;
    }

    BuildingsContainer::BuildingsContainer(std::vector<Ref<Building>> list, EBuildingsContainer type)
    {
        NOT_BUILT;
    }
}
