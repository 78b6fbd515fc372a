#include "client/terrain/navigation/NavMeshSourceTag.h"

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
    RECORDS(NavMeshSourceTag)

    auto NavMeshSourceTag::Meshes() -> std::vector<NavSource>
    {
        NOT_BUILT_VALUE;
    }

    auto NavMeshSourceTag::Change(ETerraNodeChange) -> void
    {
        NOT_BUILT;
    }

    auto NavMeshSourceTag::Change() -> void
    {
        NOT_BUILT;
    }

    auto NavMeshSourceTag::UpdateMatrix(const Matrix&) -> void
    {
        NOT_BUILT;
    }

    auto NavMeshSourceTag::CreateNavMeshSource() -> void
    {
        NOT_BUILT;
    }

    auto NavMeshSourceTag::OnWake() -> void {}

    auto NavMeshSourceTag::OnDestroy() -> void {}
}
