#include "client/terrain/navigation/LocalNavMeshBuilder.h"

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
    RECORDS(LocalNavMeshBuilder)

    auto LocalNavMeshBuilder::Init() -> void
    {
        NOT_BUILT;
    }

    auto LocalNavMeshBuilder::Clear() -> void
    {
        NOT_BUILT;
    }

    auto LocalNavMeshBuilder::UpdateNavMesh(bool, bool) -> void
    {
        NOT_BUILT;
    }

    auto LocalNavMeshBuilder::IsSettled() const -> bool
    {
        NOT_BUILT_VALUE;
    }

    auto LocalNavMeshBuilder::AddToNavmesh(Object&) -> void
    {
        NOT_BUILT;
    }

    auto LocalNavMeshBuilder::RemoveFromNavmesh(Object&) -> void
    {
        NOT_BUILT;
    }

    auto LocalNavMeshBuilder::Quantize(Vector3, Vector3) -> Vector3
    {
        NOT_BUILT_VALUE;
    }

    auto LocalNavMeshBuilder::QuantizedBounds() -> Bounds
    {
        NOT_BUILT_VALUE;
    }

    auto LocalNavMeshBuilder::OnWake() -> void
    {
        I = this;
    }

    auto LocalNavMeshBuilder::OnFrame() -> void {}

    auto LocalNavMeshBuilder::OnDestroy() -> void {}
}
