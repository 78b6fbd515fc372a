#include "client/terrain/map/GlobalMapGenerator2.h"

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
    RECORDS(GlobalMapGenerator2)

    auto GlobalMapGenerator2::GenerateOrLoadGlobalMap() -> void
    {
        NOT_BUILT;
    }

    auto GlobalMapGenerator2::GenerateOrLoadGlobalMap(ELocation, const std::string&) -> void
    {
        NOT_BUILT;
    }

    auto GlobalMapGenerator2::OnLoad(const Ref<BaseTerra>&) -> void
    {
        NOT_BUILT;
    }

    auto GlobalMapGenerator2::OnMapNotLoad() -> void
    {
        NOT_BUILT;
    }

    auto GlobalMapGenerator2::OnLoad() -> void
    {
        NOT_BUILT;
    }

    auto GlobalMapGenerator2::InitPlayerPosition() -> void
    {
        NOT_BUILT;
    }

    auto GlobalMapGenerator2::Save(bool, bool, bool) -> void
    {
        NOT_BUILT;
    }

    auto GlobalMapGenerator2::SetPlayerPosition(const MapPos&) -> bool
    {
        NOT_BUILT_VALUE;
    }

    auto GlobalMapGenerator2::LoadNearbyTerrains(MapPos, float, bool) -> Routine
    {
        NOT_BUILT;
        co_return;
    }

    auto GlobalMapGenerator2::LoadTera(const MapPos&) -> bool
    {
        NOT_BUILT_VALUE;
    }

    auto GlobalMapGenerator2::LoadAllTerrains() -> void
    {
        NOT_BUILT;
    }

    auto GlobalMapGenerator2::LoadAllTerrainsCoroutine() -> Routine
    {
        NOT_BUILT;
        co_return;
    }

    auto GlobalMapGenerator2::OnLoad(const Ref<TerrainDataDescription>&) -> void
    {
        NOT_BUILT;
    }

    auto GlobalMapGenerator2::ChangeBoss(const BossComand&) -> void
    {
        NOT_BUILT;
    }

    auto GlobalMapGenerator2::SetEnemies() -> void
    {
        NOT_BUILT;
    }

    auto GlobalMapGenerator2::UpdateTerraForce() -> void
    {
        NOT_BUILT;
    }

    auto GlobalMapGenerator2::UpdateTerraForce(float) -> void
    {
        NOT_BUILT;
    }

    auto GlobalMapGenerator2::TryUpdateTerraForce() -> void
    {
        NOT_BUILT;
    }

    auto GlobalMapGenerator2::RefreshBordres() -> void
    {
        NOT_BUILT;
    }

    auto GlobalMapGenerator2::CheckCornersAndWalls(int, int) -> void
    {
        NOT_BUILT;
    }

    auto GlobalMapGenerator2::SetTacticalBuilding(Vector3, EBuilding) -> void
    {
        NOT_BUILT;
    }

    auto GlobalMapGenerator2::RemoveTacticalBuilding(Vector3, EBuilding) -> void
    {
        NOT_BUILT;
    }

    auto GlobalMapGenerator2::MoveTacticalBuilding(Vector3, Vector3, EBuilding) -> void
    {
        NOT_BUILT;
    }

    auto GlobalMapGenerator2::GetTerraByCooOrNull(int x, int y) const -> TerraDataBehaviour*
    {
        const auto column = static_cast<size_t>(x), row = static_cast<size_t>(y);
        return column < Maps.size() && row < Maps[column].size() ? Maps[column][row].Get() : nullptr;
    }

    auto GlobalMapGenerator2::GetMapsList() const -> Terras
    {
        NOT_BUILT_VALUE;
    }

    auto GlobalMapGenerator2::ForAllTerras(const TerraAction&) const -> void
    {
        NOT_BUILT;
    }

    auto GlobalMapGenerator2::ForAllTerras(std::string_view, const TerraAction&) const -> void
    {
        NOT_BUILT;
    }

    auto GlobalMapGenerator2::GetTerrasNearCoords(int, int) const -> Terras
    {
        NOT_BUILT_VALUE;
    }

    auto GlobalMapGenerator2::GetTerrasBordersCoords(int, int) const -> Terras
    {
        NOT_BUILT_VALUE;
    }

    auto GlobalMapGenerator2::GetTerras(const Neighbourhood&) const -> std::array<TerraDataBehaviour*, 9>
    {
        NOT_BUILT_VALUE;
    }

    auto GlobalMapGenerator2::GetCapturedTerras(const Neighbourhood&, std::string_view) const -> std::array<bool, 9>
    {
        NOT_BUILT_VALUE;
    }

    auto GlobalMapGenerator2::GetPlayerTerras() const -> Terras
    {
        NOT_BUILT_VALUE;
    }

    auto GlobalMapGenerator2::GetPlayerTerras(std::string_view) const -> Terras
    {
        NOT_BUILT_VALUE;
    }

    auto GlobalMapGenerator2::IsNearPlayer(const MapPos&) -> bool
    {
        NOT_BUILT_VALUE;
    }

    auto GlobalMapGenerator2::IsNearPlayer(Vector3) -> bool
    {
        NOT_BUILT_VALUE;
    }

    auto GlobalMapGenerator2::GetNearestTerraWithTag(ETerraTag, std::string_view) const -> TerraDataBehaviour*
    {
        NOT_BUILT_VALUE;
    }

    auto GlobalMapGenerator2::CreateHollows() -> void
    {
        NOT_BUILT;
    }

    auto GlobalMapGenerator2::ClearHollowMap() -> void
    {
        NOT_BUILT;
    }

    auto GlobalMapGenerator2::StartDestroyTerra(Link<TerraDataBehaviour>) -> Routine
    {
        NOT_BUILT;
        co_return;
    }

    auto GlobalMapGenerator2::DestroyTerra(TerraDataBehaviour&, bool) -> bool
    {
        NOT_BUILT_VALUE;
    }

    auto GlobalMapGenerator2::DestroyTerraInMap(int, int, bool) -> bool
    {
        NOT_BUILT_VALUE;
    }

    auto GlobalMapGenerator2::HideAllTerrasAround(bool) -> void
    {
        NOT_BUILT;
    }

    auto GlobalMapGenerator2::TryShowBunker() -> void
    {
        NOT_BUILT;
    }

    auto GlobalMapGenerator2::SetRandomMaterials(bool) -> void
    {
        NOT_BUILT;
    }

    auto GlobalMapGenerator2::PreGOCombiner() -> void
    {
        NOT_BUILT;
    }

    auto GlobalMapGenerator2::AddToNavmesh(Object&) -> void
    {
        NOT_BUILT;
    }

    auto GlobalMapGenerator2::OnWake() -> void
    {
        I = this;
    }

    auto GlobalMapGenerator2::OnStart() -> void {}

    auto GlobalMapGenerator2::OnFrame() -> void {}
}
