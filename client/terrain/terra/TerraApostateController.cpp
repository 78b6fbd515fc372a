#include "client/terrain/terra/TerraApostateController.h"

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
    RECORDS(TerraApostateController)

    auto TerraApostateController::SpawnApostates() -> void
    {
        NOT_BUILT;
    }

    auto TerraApostateController::SpawnApostates(const Daylik&) -> void
    {
        NOT_BUILT;
    }

    auto TerraApostateController::SpawnApostates(EMob, int) -> void
    {
        NOT_BUILT;
    }

    auto TerraApostateController::Init(EMob, int, TerraDataBehaviour&, Vector3) -> void
    {
        NOT_BUILT;
    }

    auto TerraApostateController::Spawn(EMob) -> EnemyProfile*
    {
        NOT_BUILT_VALUE;
    }

    auto TerraApostateController::OnClick() -> void {}

    auto TerraApostateController::OnEnable() -> void {}
}
