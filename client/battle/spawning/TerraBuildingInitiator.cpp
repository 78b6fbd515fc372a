#include "client/battle/spawning/TerraBuildingInitiator.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(TerraBuildingInitiator)

    EFraction TerraBuildingInitiator::GetFraction(const Transform&)
    {
        NOT_BUILT_VALUE;
    }

    BuildingFrontController* TerraBuildingInitiator::InitBuilding(Object&, const Ref<Building>&, EFraction)
    {
        NOT_BUILT_VALUE;
    }

    BuildingFrontController* TerraBuildingInitiator::CreateBuilding(const Ref<Building>&, EFraction, Vector3, Object*)
    {
        NOT_BUILT_VALUE;
    }

    Transform* TerraBuildingInitiator::InitWalls(EEnviroment, Vector3, int, EFraction, Object*)
    {
        NOT_BUILT_VALUE;
    }

    void TerraBuildingInitiator::InitWP(Object&)
    {
        NOT_BUILT;
    }

    void TerraBuildingInitiator::OnStart()
    {
        NOT_BUILT;
    }
}
