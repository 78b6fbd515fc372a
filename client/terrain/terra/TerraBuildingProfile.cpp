#include "client/terrain/terra/TerraBuildingProfile.h"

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
    RECORDS(TerraBuildingProfile)

    auto TerraBuildingProfile::ShowBuildCubes() -> void
    {
        NOT_BUILT;
    }

    auto TerraBuildingProfile::TryShowButton(Renderer&) -> bool
    {
        NOT_BUILT_VALUE;
    }

    auto TerraBuildingProfile::ShowBuyButton(Renderer&) -> void
    {
        NOT_BUILT;
    }

    auto TerraBuildingProfile::HideCubes() -> void
    {
        NOT_BUILT;
    }
}
