#include "client/terrain/destroy/DestroyInfo.h"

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
    DestroyInfo::DestroyInfo(Object&) {}

    auto DestroyInfo::GetDestroyRequest(const Object&) -> DestroyRequest
    {
        NOT_BUILT_VALUE;
    }

    auto DestroyInfo::GetDestroyTerraRequest(const Object&) -> DestroyRequest
    {
        NOT_BUILT_VALUE;
    }

    auto DestroyInfo::GetDestroyType(const Transform&) -> ETerraObject
    {
        NOT_BUILT_VALUE;
    }

    auto DestroyInfo::IsDestroyByDron(const Component&, int) -> bool
    {
        NOT_BUILT_VALUE;
    }
}
