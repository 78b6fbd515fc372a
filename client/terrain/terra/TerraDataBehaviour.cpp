#include "client/terrain/terra/TerraDataBehaviour.h"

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
    RECORDS(TerraDataBehaviour)

    TerraDataBehaviour::TerraDataBehaviour() {}

    auto TerraDataBehaviour::SetName(const std::string&) -> void
    {
        NOT_BUILT;
    }

    auto TerraDataBehaviour::DestroyWithSpawnPoint() -> void
    {
        NOT_BUILT;
    }

    auto TerraDataBehaviour::ToString() const -> std::string
    {
        NOT_BUILT_VALUE;
    }

    auto TerraDataBehaviour::AddTagsAndBuilds(Object&) -> void
    {
        NOT_BUILT;
    }

    auto TerraDataBehaviour::AddTags(const std::vector<TerraTag*>&) -> void
    {
        NOT_BUILT;
    }

    auto TerraDataBehaviour::AddTerraBuilds(const std::vector<TerraBuildingProfile*>&) -> void
    {
        NOT_BUILT;
    }

    auto TerraDataBehaviour::GetTerraTag(ETerraTag) const -> TerraTag*
    {
        NOT_BUILT_VALUE;
    }

    auto TerraDataBehaviour::PeekTerraTag(ETerraTag) -> TerraTag*
    {
        NOT_BUILT_VALUE;
    }

    auto TerraDataBehaviour::SetEnemyGroup() -> void
    {
        NOT_BUILT;
    }

    auto TerraDataBehaviour::SetEnemyGroup(const Common::EnemyGroup*) -> void
    {
        NOT_BUILT;
    }

    auto TerraDataBehaviour::Enemies() -> const Mobs&
    {
        NOT_BUILT;
        static const Mobs none;
        return none;
    }

    auto TerraDataBehaviour::InitEnemyGroup() -> const Mobs&
    {
        NOT_BUILT;
        static const Mobs none;
        return none;
    }

    auto TerraDataBehaviour::SpawnPoint() -> SpawPointController*
    {
        NOT_BUILT_VALUE;
    }

    auto TerraDataBehaviour::MadeSpawnPoint() const -> SpawPointController*
    {
        NOT_BUILT_VALUE;
    }

    auto TerraDataBehaviour::HasEnemies() -> bool
    {
        NOT_BUILT_VALUE;
    }

    auto TerraDataBehaviour::GetFraction() const -> EFraction
    {
        NOT_BUILT_VALUE;
    }

    auto TerraDataBehaviour::InitForce() -> void
    {
        NOT_BUILT;
    }

    auto TerraDataBehaviour::GetForce() const -> int
    {
        NOT_BUILT_VALUE;
    }

    auto TerraDataBehaviour::ShowDecales(bool) -> void
    {
        NOT_BUILT;
    }

    auto TerraDataBehaviour::GetDestroyes() const -> std::vector<MeshRenderer*>
    {
        NOT_BUILT_VALUE;
    }

    auto TerraDataBehaviour::GetDestroyes(ETerraObject) const -> std::vector<MeshRenderer*>
    {
        NOT_BUILT_VALUE;
    }

    auto TerraDataBehaviour::GetDestroyes(const Object&) -> std::vector<MeshRenderer*>
    {
        NOT_BUILT_VALUE;
    }

    auto TerraDataBehaviour::GetHarveCubes(const Object&) -> std::vector<MeshRenderer*>
    {
        NOT_BUILT_VALUE;
    }

    auto TerraDataBehaviour::GetCubes(Object&) -> std::vector<Object*>
    {
        NOT_BUILT_VALUE;
    }

    auto TerraDataBehaviour::RemoveCubes() -> void
    {
        NOT_BUILT;
    }

    auto TerraDataBehaviour::HasStartCapsule() const -> bool
    {
        NOT_BUILT_VALUE;
    }

    auto TerraDataBehaviour::GetTacticalBuilding() const -> Ref<Building>
    {
        NOT_BUILT_VALUE;
    }

    auto TerraDataBehaviour::SpawnMusor() -> void
    {
        NOT_BUILT;
    }

    auto TerraDataBehaviour::SpawnMusor(Vector3) -> void
    {
        NOT_BUILT;
    }

    auto TerraDataBehaviour::CreateBoxSilver(Vector3, EEnviroment, float, EMob) -> void
    {
        NOT_BUILT;
    }

    auto TerraDataBehaviour::GetRectInt(int) const -> RectInt
    {
        NOT_BUILT_VALUE;
    }

    auto TerraDataBehaviour::GetRect() const -> Rect
    {
        NOT_BUILT_VALUE;
    }

    auto TerraDataBehaviour::IsPointInTerra(Vector3) const -> bool
    {
        NOT_BUILT_VALUE;
    }

    auto TerraDataBehaviour::GetTerraLevelY() const -> float
    {
        NOT_BUILT_VALUE;
    }

    auto TerraDataBehaviour::GetRandomPointForMob() const -> Vector3
    {
        NOT_BUILT_VALUE;
    }

    auto TerraDataBehaviour::GetRandomPointForMob(Vector3) const -> Vector3
    {
        NOT_BUILT_VALUE;
    }

    auto TerraDataBehaviour::GetRandomPointForMob(Vector3, float, float) -> Vector3
    {
        NOT_BUILT_VALUE;
    }

    auto TerraDataBehaviour::InitTerraGrid() -> void
    {
        NOT_BUILT;
    }

    auto TerraDataBehaviour::GetFreeCells() -> const Cells&
    {
        NOT_BUILT;
        static const Cells none;
        return none;
    }

    auto TerraDataBehaviour::GenerateRewards() -> void
    {
        NOT_BUILT;
    }

    auto TerraDataBehaviour::GenerateFlagPositions(int, int) const -> Markers
    {
        NOT_BUILT_VALUE;
    }

    auto TerraDataBehaviour::GenerateRewardsRandom(const RectInt&, ETerraReward, int) -> Markers
    {
        NOT_BUILT_VALUE;
    }

    auto TerraDataBehaviour::AddStorages(Cells&, int) -> void
    {
        NOT_BUILT;
    }

    auto TerraDataBehaviour::AddFaults(Cells&, int) -> void
    {
        NOT_BUILT;
    }

    auto TerraDataBehaviour::GetRewards() -> Ref<TerraRewards>
    {
        NOT_BUILT_VALUE;
    }

    auto TerraDataBehaviour::IsRewardsInit() const -> bool
    {
        NOT_BUILT_VALUE;
    }

    auto TerraDataBehaviour::FlagPositions() -> const Cells&
    {
        NOT_BUILT;
        static const Cells none;
        return none;
    }

    auto TerraDataBehaviour::HasFlagPositions() -> bool
    {
        NOT_BUILT_VALUE;
    }

    auto TerraDataBehaviour::GetRewardsFromGroung() const -> Cells
    {
        NOT_BUILT_VALUE;
    }

    auto TerraDataBehaviour::ShowRewards() -> void
    {
        NOT_BUILT;
    }

    auto TerraDataBehaviour::ShowRewardsInfoTest() const -> void
    {
        NOT_BUILT;
    }

    auto TerraDataBehaviour::GetMahpellaPosition() const -> Vector3
    {
        NOT_BUILT_VALUE;
    }

    auto TerraDataBehaviour::CheckTerraForCapturedAfterBattle() -> bool
    {
        NOT_BUILT_VALUE;
    }

    auto TerraDataBehaviour::CaptureFlag(const Transform&) -> void
    {
        NOT_BUILT;
    }

    auto TerraDataBehaviour::IsTerraLimit() -> bool
    {
        NOT_BUILT_VALUE;
    }

    auto TerraDataBehaviour::OnCaptureTerra(bool) -> void
    {
        NOT_BUILT;
    }

    auto TerraDataBehaviour::EnableTerra() -> void
    {
        NOT_BUILT;
    }

    auto TerraDataBehaviour::DestroyGrayTerraDown() -> void
    {
        NOT_BUILT;
    }

    auto TerraDataBehaviour::HidePlants() -> void
    {
        NOT_BUILT;
    }

    auto TerraDataBehaviour::DestroyRandom(float) -> void
    {
        NOT_BUILT;
    }

    auto TerraDataBehaviour::RestoreNotCapturedTerra() -> void
    {
        NOT_BUILT;
    }

    auto TerraDataBehaviour::RemoveBuildings() -> void
    {
        NOT_BUILT;
    }

    auto TerraDataBehaviour::BordersSwitchOffAll() -> void
    {
        NOT_BUILT;
    }

    auto TerraDataBehaviour::BordersSetWallsAndCorner() -> void
    {
        NOT_BUILT;
    }

    auto TerraDataBehaviour::SetBorderColor() -> void
    {
        NOT_BUILT;
    }

    auto TerraDataBehaviour::GetColor() const -> Color
    {
        NOT_BUILT_VALUE;
    }

    auto TerraDataBehaviour::OnEnable() -> void {}

    auto TerraDataBehaviour::OnFrame() -> void {}
}
