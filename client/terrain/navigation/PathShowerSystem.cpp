#include "client/terrain/navigation/PathShowerSystem.h"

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
    RECORDS(PathShowerSystem)

    auto PathShowerSystem::SetPath(NavAgent&) -> void
    {
        NOT_BUILT;
    }

    auto PathShowerSystem::SetPath(NavAgent&, Vector3, LineRenderer&) -> bool
    {
        NOT_BUILT_VALUE;
    }

    auto PathShowerSystem::SetPath(const std::vector<Vector3>&) -> void
    {
        NOT_BUILT;
    }

    auto PathShowerSystem::UpdateLine() -> void
    {
        NOT_BUILT;
    }

    auto PathShowerSystem::ClearAndHide() -> void
    {
        NOT_BUILT;
    }

    auto PathShowerSystem::OnWake() -> void
    {
        I = this;
    }

    auto PathShowerSystem::OnFrame() -> void {}

    auto PathShowerSystemExt::ShowPath(const std::vector<Vector3>&, LineRenderer&) -> void
    {
        NOT_BUILT;
    }

    auto PathShowerSystemExt::ShowPath(const NavAgent&) -> void
    {
        NOT_BUILT;
    }

    auto PathShowerSystemExt::ShowPath(const std::vector<Vector3>&) -> void
    {
        NOT_BUILT;
    }
}
