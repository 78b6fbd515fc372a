#include "client/terrain/map/TerrainLoader2.h"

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
    RECORDS(TerrainLoader2)

    auto TerrainLoader2::LoadTerra(TerraDataBehaviour*, bool) -> void
    {
        NOT_BUILT;
    }

    auto TerrainLoader2::StartLoadTerrain(TerraDataBehaviour*) -> void
    {
        NOT_BUILT;
    }

    auto TerrainLoader2::LoadTunnel(TerraDataBehaviour&) -> void
    {
        NOT_BUILT;
    }

    auto TerrainLoader2::AddNavMesh(Object&) -> void
    {
        NOT_BUILT;
    }

    auto TerrainLoader2::NoTrees() -> bool
    {
        NOT_BUILT_VALUE;
    }

    auto TerrainLoader2::PlantTreesInCircle(TerraDataBehaviour&) -> void
    {
        NOT_BUILT;
    }

    auto TerrainLoader2::PlantTreesInCircle(const Collider&, float) -> void
    {
        NOT_BUILT;
    }

    auto TerrainLoader2::PlantTreesInCircle(Vector3, float, float, Object&) -> void
    {
        NOT_BUILT;
    }

    auto TerrainLoader2::PlantTreesInCircle(const Building&) -> void
    {
        NOT_BUILT;
    }

    auto TerrainLoader2::PlantTreesSimple(TerraDataBehaviour&, float) -> void
    {
        NOT_BUILT;
    }

    auto TerrainLoader2::HuynutTravuWPodval(TerraDataBehaviour&) -> void
    {
        NOT_BUILT;
    }

    auto TerrainLoader2::HuynutTrava(EGrass, Object&, Vector3, float) -> void
    {
        NOT_BUILT;
    }

    auto TerrainLoader2::LoadTrees(const std::string&) -> std::vector<Object*>
    {
        NOT_BUILT_VALUE;
    }

    auto TerrainLoader2::GetKvadrant(Vector3, float) -> std::pair<int, int>
    {
        NOT_BUILT_VALUE;
    }

    auto TerrainLoader2::GetPlintuses(const Object&) -> std::vector<Collider*>
    {
        NOT_BUILT_VALUE;
    }

    auto TerrainLoader2::GetWoodMarkers(Object&) -> std::vector<Object*>
    {
        NOT_BUILT_VALUE;
    }

    auto TerrainLoader2::DoTerraChange(Object&, ETerraNodeChange) -> Ref<TerraChangeCommand>
    {
        NOT_BUILT_VALUE;
    }

    auto TerrainLoader2::GetTerraChange(const Object&, ETerraNodeChange) -> Ref<TerraChangeCommand>
    {
        NOT_BUILT_VALUE;
    }

    auto TerrainLoader2::OnStoneDestroy(const Object&, const TerraChangeCommand&) -> void
    {
        NOT_BUILT;
    }

    auto TerrainLoader2::ApplyTerraChange(TerraDataBehaviour&) -> void
    {
        NOT_BUILT;
    }

    auto TerrainLoader2::ApplyTerraChange(TerraDataBehaviour&, const std::string&, const ChangedTerraNode&) -> void
    {
        NOT_BUILT;
    }

    auto TerrainLoader2::ApplyTerraChange(Object&, const ChangedTerraNode&) -> void
    {
        NOT_BUILT;
    }

    auto TerrainLoader2::OnWake() -> void
    {
        I = this;
    }

    auto TerrainLoader2::OnFrame() -> void {}
}
