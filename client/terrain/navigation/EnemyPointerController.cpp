#include "client/terrain/navigation/EnemyPointerController.h"

#include "client/terrain/destroy/DroidDestroyTimer.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "platform/animation/ClipPlayer.h"
#include "platform/interface/Ring.h"
#include "platform/physics/Collider.h"
#include "platform/world/Decal.h"
#include "platform/world/FogMask.h"
#include "platform/world/Light.h"
#include "platform/world/LineRenderer.h"
#include "platform/world/OcclusionCulling.h"
#include "platform/world/ParticleSystem.h"
#include "platform/world/SpriteRenderer.h"

namespace Trelvane::Client
{
    RECORDS(EnemyPointerController)

    auto EnemyPointerController::FindTarget() -> void
    {
        NOT_BUILT;
    }

    auto EnemyPointerController::SetTargetRingColor(Color) -> void
    {
        NOT_BUILT;
    }

    auto EnemyPointerController::OnFrame() -> void {}
}
