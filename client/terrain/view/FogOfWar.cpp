#include "client/terrain/view/FogOfWar.h"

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
    RECORDS(FogOfWar)

    auto FogOfWar::Init() -> void
    {
        NOT_BUILT;
    }

    auto FogOfWar::OpenFog(Vector3) -> void
    {
        NOT_BUILT;
    }

    auto FogOfWar::RevealMap(Vector3) -> void
    {
        NOT_BUILT;
    }

    auto FogOfWar::RevealMap(Vector3, float) -> void
    {
        NOT_BUILT;
    }

    auto FogOfWar::SetVisionSize(float) -> void
    {
        NOT_BUILT;
    }

    auto FogOfWar::Show(bool) -> void
    {
        NOT_BUILT;
    }

    auto FogOfWar::SetFogEnabled(bool) -> void
    {
        NOT_BUILT;
    }

    auto FogOfWar::OnWake() -> void
    {
        I = this;
    }
}
