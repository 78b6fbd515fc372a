#include "client/battle/SpawnSphereController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(SpawnSphereController)

    void SpawnSphereController::ShowTimer(Platform::Vector3 pos, const Ref<Platform::Sprite>& sprite, float spawnRadius,
                                          float enterRadius, float seconds, ESpawnSphere type)
    {
        NOT_BUILT;
    }
}
