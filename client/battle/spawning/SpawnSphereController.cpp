#include "client/battle/spawning/SpawnSphereController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"
#include "platform/world/Decal.h"
#include "platform/world/LineRenderer.h"
#include "platform/world/SpriteRenderer.h"
#include "platform/world/WorldText.h"

namespace Trelvane::Client
{
    RECORDS(SpawnSphereController)

    void SpawnSphereController::Init(SpawPointController&, const MobType&, TerraTag&, float, ESpawnSphere)
    {
        NOT_BUILT;
    }

    void SpawnSphereController::ShowTimer(Vector3, const Ref<Sprite>&, float, float, float, ESpawnSphere)
    {
        NOT_BUILT;
    }

    void SpawnSphereController::Show(float)
    {
        NOT_BUILT;
    }

    void SpawnSphereController::ShowReverse(float)
    {
        NOT_BUILT;
    }

    void SpawnSphereController::SetTime(float)
    {
        NOT_BUILT;
    }

    void SpawnSphereController::SetColor(Color)
    {
        NOT_BUILT;
    }

    void SpawnSphereController::Disable()
    {
        NOT_BUILT;
    }

    void SpawnSphereController::OnFrame()
    {
        NOT_BUILT;
    }
}
