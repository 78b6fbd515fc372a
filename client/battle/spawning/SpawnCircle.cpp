#include "client/battle/spawning/SpawnCircle.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    void SpawnCircle::CircleSpawnMob(const DestroyInfo&)
    {
        NOT_BUILT;
    }

    void SpawnCircle::CircleSpawnMob(Vector3, float)
    {
        NOT_BUILT;
    }

    void SpawnCircle::CircleSpawnBonus(Vector3)
    {
        NOT_BUILT;
    }
}
