#include "client/terrain/navigation/TargetMover.h"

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
    RECORDS(TargetMover)

    auto TargetMover::MoveTarget(Vector2) -> void
    {
        NOT_BUILT;
    }

    auto TargetMover::MoveTargetTo(Vector3, bool) -> void
    {
        NOT_BUILT;
    }

    auto TargetMover::OnDragHandler(Vector2) -> void
    {
        NOT_BUILT;
    }

    auto TargetMover::OnWake() -> void
    {
        I = this;
    }

    auto TargetMover::OnEnable() -> void {}
}
