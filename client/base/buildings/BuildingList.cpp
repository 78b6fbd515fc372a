#include "client/base/buildings/BuildingList.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    auto BuildingList::I() -> BuildingList& { static BuildingList instance; return instance; }

    auto BuildingList::Load(BaseBuildings&) -> void { NOT_BUILT; }

    auto BuildingList::Load(const Ref<Building>&) -> void { NOT_BUILT; }

    auto BuildingList::ShowGrass(const List&) -> void { NOT_BUILT; }

    auto BuildingList::OnChanges(const Ref<Building>&, EBuildingComand) -> void { NOT_BUILT; }

    auto BuildingList::OnChanges(const Ref<Building>&, EBuildingAction) -> void { NOT_BUILT; }

    auto BuildingList::OnLand(const Ref<Building>&) -> void { NOT_BUILT; }

    auto BuildingList::OnRemove(Ref<Building>) -> void { NOT_BUILT; }

    auto BuildingList::Destroy(const Ref<Building>&) -> void { NOT_BUILT; }

    auto BuildingList::AddLanding(const Ref<Building>&, const Player&) -> void { NOT_BUILT; }

    auto BuildingList::CalcCP() -> void { NOT_BUILT; }

    auto BuildingList::SetWalls(const List&) -> void { NOT_BUILT; }

    auto BuildingList::RemoveWallsInAir() -> void { NOT_BUILT; }

    auto BuildingList::RemoveWall(Ref<Building>) -> void { NOT_BUILT; }

    auto BuildingList::HasWallStolb(const TerraPos&) const -> bool { NOT_BUILT_VALUE; }

    auto BuildingList::AddTerraBuildingsToPlayer(const std::string&, const MapPos&) -> void { NOT_BUILT; }

    auto BuildingList::RemoveTerraBuildingsFromPlayer(PlayerBuildings&, const MapPos&) -> void { NOT_BUILT; }

    auto BuildingList::DestroyTerraBuildings(const MapPos&, bool, bool) -> void { NOT_BUILT; }

    auto BuildingList::AddTerraBuildings() -> void { NOT_BUILT; }

    auto BuildingList::AddTerraBuilding(EBuilding, const Transform&) -> void { NOT_BUILT; }

    auto BuildingList::StartUpgrade(const Ref<Building>&) -> void { NOT_BUILT; }

    auto BuildingList::FinishUpgradeByCrystalls(const Ref<Building>&) -> void { NOT_BUILT; }

    auto BuildingList::InitResearchs(const Ref<ResearchLine>&) -> void { NOT_BUILT; }

    auto BuildingList::InitResearchs(const std::vector<Ref<ResearchLine>>&) -> void { NOT_BUILT; }

    auto BuildingList::ContinueUpgrade(EBuilding, int, const Research&, const Research&) -> void { NOT_BUILT; }

    auto BuildingList::FinishUpgrade(EBuilding, int, const Research&) -> void { NOT_BUILT; }

    auto BuildingList::GetAlliesInOutpost(int) const -> int { NOT_BUILT_VALUE; }

    auto BuildingList::GetDronesInZavod(int) const -> int { NOT_BUILT_VALUE; }

    auto BuildingList::ShowCloseGoldButton(const Building&, EPicType, int) -> void { NOT_BUILT; }

    auto BuildingList::ShowCloseGoldButtonAmplifier(const Building&) -> void { NOT_BUILT; }

    auto BuildingList::RadarDestroyCube(const Ref<Building>&, const std::string&) -> void { NOT_BUILT; }
}
