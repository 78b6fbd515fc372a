#include "client/terrain/map/GridTerrainsController.h"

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
    RECORDS(GridTerrainsController)

    auto GridTerrainsController::InstantiateCube(Vector3) -> Object*
    {
        NOT_BUILT_VALUE;
    }

    auto GridTerrainsController::InstantiateCubeDebug(Vector3, Color, Object*, float) -> Object*
    {
        NOT_BUILT_VALUE;
    }

    auto GridTerrainsController::AddRewardEffect(GridCell&) -> void
    {
        NOT_BUILT;
    }

    auto GridTerrainsController::AddRewardEffect(GridCell&, const Object*, float) -> void
    {
        NOT_BUILT;
    }

    auto GridTerrainsController::ShowRobotTerrain(bool) -> void
    {
        NOT_BUILT;
    }

    auto GridTerrainsController::HideRobotTerrain() -> void
    {
        NOT_BUILT;
    }

    auto GridTerrainsController::OnWake() -> void
    {
        I = this;
    }
}
