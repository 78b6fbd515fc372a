#include "client/base/buildings/BuildingExt.h"

#include "client/base/buildings/BuildingFrontController.h"

namespace Trelvane::Client
{
    auto BuildingExt::GetView(const Building& building) -> BuildingFrontController* { return dynamic_cast<BuildingFrontController*>(static_cast<Component*>(building.View)); }

    auto BuildingExt::SetView(Building&, Component*) -> void { NOT_BUILT; }

    auto BuildingExt::FreeFormsCount(EBuilding) -> int { NOT_BUILT_VALUE; }

    auto BuildingExt::SpawnDefenders(const TerraDataBehaviour&) -> void { NOT_BUILT; }

    auto BuildingExt::SpawnDefenders(const Building&) -> void { NOT_BUILT; }

    auto BuildingExt::SpawnDefenders(const std::string&, int, const Ref<PlayerAlly>&, Vector3) -> const Defenders& { NOT_BUILT; throw std::logic_error("not built"); }

    auto BuildingExt::RemoveDefenders(const MapPos&) -> void { NOT_BUILT; }

    auto BuildingExt::GetBuildingsCP(const MapPos&) -> int { NOT_BUILT_VALUE; }

    auto BuildingExt::GetReverseCP(const MapPos&, int, int) -> int { NOT_BUILT_VALUE; }

    auto BuildingExt::IsReverseCherep(const ReverseAttack&, const TerraPlayer&) -> float { NOT_BUILT_VALUE; }
}
