/*
 * Registers the component's record, while ShowTimer leaves its six parameters unnamed and holds
 * nothing but the NOT_BUILT macro.
 */
#include "client/battle/SpawnSphereController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(SpawnSphereController)

    void SpawnSphereController::ShowTimer(Platform::Vector3, const Ref<Platform::Sprite>&, float, float, float,
                                          ESpawnSphere)
    {
        NOT_BUILT;
    }
}
