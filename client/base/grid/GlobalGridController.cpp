#include "client/base/grid/GlobalGridController.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    auto GlobalGridController::Init(const BaseMap&) -> void { NOT_BUILT; }

    auto GlobalGridController::Init(int, int) -> void { NOT_BUILT; }

    auto GlobalGridController::GetCell(float, float) -> GridCell* { NOT_BUILT_VALUE; }

    auto GlobalGridController::GetCell(const TerraPos&) -> GridCell* { NOT_BUILT_VALUE; }

    auto GlobalGridController::GetCell(const Building&) -> GridCell* { NOT_BUILT_VALUE; }

    auto GlobalGridController::SetCell(Vector3) -> GridCell* { NOT_BUILT_VALUE; }

    auto GlobalGridController::GetSetCell(Vector3) -> GridCell* { NOT_BUILT_VALUE; }

    auto GlobalGridController::RoundToCell(Vector3) -> Vector3 { NOT_BUILT_VALUE; }

    auto GlobalGridController::SetGridPoint(float, float) -> GridCell* { NOT_BUILT_VALUE; }

    auto GlobalGridController::SetShowGridPoint(float, float) -> bool { NOT_BUILT_VALUE; }

    auto GlobalGridController::ForAllBuildCells(Vector3, int, const ForAllCells&) -> bool { NOT_BUILT_VALUE; }

    auto GlobalGridController::ForAllBuildCells(const Building&, const ForAllCells&) -> bool { NOT_BUILT_VALUE; }

    auto GlobalGridController::IsAnyBuildCells(const Building&, const CellTest&) -> bool { NOT_BUILT_VALUE; }

    auto GlobalGridController::SetBuild(const Ref<Building>&) -> void { NOT_BUILT; }

    auto GlobalGridController::RemoveBuild(const Building&) -> void { NOT_BUILT; }

    auto GlobalGridController::SetEnergyAroundGenerator(const Building&) -> void { NOT_BUILT; }

    auto GlobalGridController::SetEnergyFromGenerators(GridCell&) -> void { NOT_BUILT; }

    auto GlobalGridController::ShowRewards(const Ref<TerraReward>&) -> void { NOT_BUILT; }

    auto GlobalGridController::GetBuffsFromTerra(const Building&) -> std::vector<EBuff> { NOT_BUILT_VALUE; }

    auto GlobalGridController::IsCanBuild(const GridCell*) -> bool { NOT_BUILT_VALUE; }

    auto GlobalGridController::IsCanBuild(int, int, const std::string&, GridCell*&) -> bool { NOT_BUILT_VALUE; }

    auto GlobalGridController::IsFreeCell(const GridCell*) -> bool { NOT_BUILT_VALUE; }

    auto GlobalGridController::IsCanTrigger(const GridCell*) -> bool { NOT_BUILT_VALUE; }

    auto GlobalGridController::IsCanBuildOnTerra(const GridCell*) -> bool { NOT_BUILT_VALUE; }

    auto GlobalGridController::CanBuild(int, const GridCell*, bool) -> bool { NOT_BUILT_VALUE; }

    auto GlobalGridController::GetFreeCells(const RectInt&) -> Cells { NOT_BUILT_VALUE; }

    auto GlobalGridController::GetCellsForBuilding(const RectInt&, int) -> Cells { NOT_BUILT_VALUE; }

    auto GlobalGridController::GetCellsForBuilding(Vector3, int, int) -> Cells { NOT_BUILT_VALUE; }

    auto GlobalGridController::RemoveNotFreeCells(Cells&) -> void { NOT_BUILT; }

    auto GlobalGridController::GetAllCells(Vector3, int, const CellTest&) -> Cells { NOT_BUILT_VALUE; }

    auto GlobalGridController::GetPerimeter(const Building&) -> Cells { NOT_BUILT_VALUE; }

    auto GlobalGridController::GetNearestCellForBuildingGenerator(const Building&) -> GridCell* { NOT_BUILT_VALUE; }

    auto GlobalGridController::GetNearestCellForBuilding(const TerraPos&, int) -> GridCell* { NOT_BUILT_VALUE; }

    auto GlobalGridController::GetNearestCellForBuilding(const Building&, int) -> GridCell* { NOT_BUILT_VALUE; }

    auto GlobalGridController::GetNearestCellForBuilding(const TerraPos&, int, int, int) -> GridCell* { NOT_BUILT_VALUE; }

    auto GlobalGridController::IsInPodval(Vector3) -> bool { NOT_BUILT_VALUE; }

    auto GlobalGridController::IsInPodval(Vector3, float) -> bool { NOT_BUILT_VALUE; }

    auto GlobalGridController::IsInPodvalAny(Vector3, float) -> bool { NOT_BUILT_VALUE; }

    auto GlobalGridController::GetNavMeshHit(Vector3, float) -> Vector3 { NOT_BUILT_VALUE; }

    auto GlobalGridController::GetNavMeshHit(Vector3, Vector3&, float) -> bool { NOT_BUILT_VALUE; }

    auto GlobalGridController::IsNavMeshHit(Vector3, float) -> bool { NOT_BUILT_VALUE; }

    auto GlobalGridController::CheckArea(float, float, float, float, float, float) -> bool { NOT_BUILT_VALUE; }

    auto GlobalGridController::CheckArea(Vector3, float, float) -> bool { NOT_BUILT_VALUE; }

    auto GlobalGridController::CheckArea(Vector3, float) -> bool { NOT_BUILT_VALUE; }

    auto GlobalGridController::SetActive(bool) -> void { NOT_BUILT; }

    auto GlobalGridController::ShowGridPoint(GridCell*) -> void { NOT_BUILT; }

    auto GlobalGridController::ShowGridPoints(bool) -> void { NOT_BUILT; }

    auto GlobalGridController::ShowGridPoints(const Cells&) -> void { NOT_BUILT; }

    auto GlobalGridController::ResetGridPoints(bool) -> void { NOT_BUILT; }

    auto GlobalGridController::ShowGridPoints(const RectInt&, std::optional<bool>) -> void { NOT_BUILT; }

    auto GlobalGridController::ShowGridPoints(int, std::optional<bool>) -> void { NOT_BUILT; }

    auto GlobalGridController::ShowGridPoints(Vector3, int, std::optional<bool>) -> void { NOT_BUILT; }

    auto GlobalGridController::ShowGridPoints(const Transform&, std::optional<bool>) -> void { NOT_BUILT; }

    auto GlobalGridController::ShowGridPoints(const TerraDataBehaviour&, std::optional<bool>) -> void { NOT_BUILT; }

    auto GlobalGridController::ShowGridPointsOnMyTerras(bool, bool) -> Routine { NOT_BUILT; co_return; }

    auto GlobalGridController::CellsToStr() -> std::string { NOT_BUILT_VALUE; }
}
