#include "client/base/citizens/SimulyantsSystem.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(PalatkaProfile, SimulyantsSystem)

    auto SimulyantsSystem::StartInit() -> void { NOT_BUILT; }

    auto SimulyantsSystem::ShowDialogOpros() -> void { NOT_BUILT; }

    auto SimulyantsSystem::ShowDialogEvent(const DialogCommand&) -> void { NOT_BUILT; }

    auto SimulyantsSystem::PalatkinsOnBuild(bool) -> void { NOT_BUILT; }

    auto SimulyantsSystem::SymulyantAddExternal(SimulyantPos, Object*, const Ref<PlayerBuildings>&, ESimulyantState) -> SimulyantProfile* { NOT_BUILT_VALUE; }

    auto SimulyantsSystem::SymulyantAdd(EMob, Vector3) -> SimulyantProfile* { NOT_BUILT_VALUE; }

    auto SimulyantsSystem::SimulyantAdd(EMob) -> SimulyantProfile* { NOT_BUILT_VALUE; }

    auto SimulyantsSystem::GetInRange(Vector3, float) const -> SimulyantProfile* { NOT_BUILT_VALUE; }

    auto SimulyantsSystem::GetNeedSimCount() -> int { NOT_BUILT_VALUE; }

    auto SimulyantsSystem::GetFraction() -> EMob { NOT_BUILT_VALUE; }

    auto SimulyantsSystem::GetFemale(EMob) -> EMob { NOT_BUILT_VALUE; }

    auto SimulyantsSystem::TakeCollection(ECollection, Object*, std::optional<TerraPos>) -> void { NOT_BUILT; }

    auto SimulyantsSystem::BringCollection(ECollection, const Ref<Building>&, std::function<void()>) -> void { NOT_BUILT; }

    auto SimulyantsSystem::GetNearestSklad(Vector3) -> Ref<Building> { NOT_BUILT_VALUE; }

    auto SimulyantsSystem::AddTarget(BuildingFrontController&) -> void { NOT_BUILT; }

    auto SimulyantsSystem::RemoveTarget(const BuildingFrontController&) -> void { NOT_BUILT; }

    auto SimulyantsSystem::OnWake() -> void { I = this; }

    auto SimulyantsSystem::OnEnable() -> void {  }

    auto SimulyantsSystem::OnFrame() -> void {  }
}
