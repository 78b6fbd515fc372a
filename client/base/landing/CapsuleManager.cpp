#include "client/base/landing/CapsuleManager.h"

#include "base/Records.h"
#include "client/base/grid/GridPossibilityLanding.h"

namespace Trelvane::Client
{
    RECORDS(CapsuleManager)

    auto CapsuleManager::SetTurret(const Ref<Building>&, bool) -> void { NOT_BUILT; }

    auto CapsuleManager::SetNewCapsule(EBuilding) -> void { NOT_BUILT; }

    auto CapsuleManager::SetNewCapsuleHideUI(EBuilding) -> void { NOT_BUILT; }

    auto CapsuleManager::MoveDummy(Vector3) -> void { NOT_BUILT; }

    auto CapsuleManager::RotationCapsule() -> void { NOT_BUILT; }

    auto CapsuleManager::OnClickNextForm() -> void { NOT_BUILT; }

    auto CapsuleManager::SetPositionToModel() -> void { NOT_BUILT; }

    auto CapsuleManager::Clear(bool) -> void { NOT_BUILT; }

    auto CapsuleManager::Close() -> void { NOT_BUILT; }

    auto CapsuleManager::IsTactical() const -> bool { NOT_BUILT_VALUE; }

    auto CapsuleManager::LandBuilding(const Action&) -> void { NOT_BUILT; }

    auto CapsuleManager::LandBuilding(const Ref<Building>&, bool) -> void { NOT_BUILT; }

    auto CapsuleManager::LandFlag(EBuilding) -> void { NOT_BUILT; }

    auto CapsuleManager::LandWalls(const Ref<Building>&, const Action&) -> void { NOT_BUILT; }

    auto CapsuleManager::InstantiateBuilding(const Ref<Building>&, bool) -> BuildingFrontController* { NOT_BUILT_VALUE; }

    auto CapsuleManager::LandWall(const Ref<Building>&, bool) -> void { NOT_BUILT; }

    auto CapsuleManager::GetTerraCubesUnder(const Building&) -> std::vector<Object*> { NOT_BUILT_VALUE; }

    auto CapsuleManager::DropTerraCubesUnder(const Building&) -> void { NOT_BUILT; }

    auto CapsuleManager::SelectToDestruct() -> void { NOT_BUILT; }

    auto CapsuleManager::SelectToCopy() -> void { NOT_BUILT; }

    auto CapsuleManager::SelectToRepair() -> void { NOT_BUILT; }

    auto CapsuleManager::UnSelect() -> void { NOT_BUILT; }

    auto CapsuleManager::ShowTemplateBuildings() -> void { NOT_BUILT; }

    auto CapsuleManager::HideTemplateBuildings() -> void { NOT_BUILT; }

    auto CapsuleManager::ShowHideTemplateBuildings(bool) -> void { NOT_BUILT; }

    auto CapsuleManager::CreateBuildingDummy(const Ref<Building>&, bool, bool, TerraBuildingInstancer*) -> Transform* { NOT_BUILT_VALUE; }

    auto CapsuleManager::CreateBuildingTemplate(const Building&) -> Transform* { NOT_BUILT_VALUE; }

    auto CapsuleManager::RemoveDummy(Transform&) -> void { NOT_BUILT; }

    auto CapsuleManager::RemoveDummy(Vector3) -> void { NOT_BUILT; }

    auto CapsuleManager::QuickBuild(EBuilding) -> void { NOT_BUILT; }

    auto CapsuleManager::QuickBuild(EBuilding, Vector3) -> void { NOT_BUILT; }

    auto CapsuleManager::QuickBuild(const Ref<Building>&) -> void { NOT_BUILT; }

    auto CapsuleManager::OnWake() -> void { I = this; }

    auto CapsuleManager::OnEnable() -> void {  }

    auto CapsuleManager::OnFrame() -> void {  }
}
