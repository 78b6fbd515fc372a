#include "client/base/buildings/BuildingFrontController.h"

#include "base/Records.h"
#include "client/battle/units/Person.h"

namespace Trelvane::Client
{
    RECORDS(BuildingFrontController)

    auto BuildingFrontController::Init(const Ref<Common::Building>&) -> void
    {
        NOT_BUILT;
    }

    auto BuildingFrontController::Land(const Ref<Common::Building>&, bool) -> void
    {
        NOT_BUILT;
    }

    auto BuildingFrontController::ContinueBuild() -> void
    {
        NOT_BUILT;
    }

    auto BuildingFrontController::OnBringCollection() -> void
    {
        NOT_BUILT;
    }

    auto BuildingFrontController::FinishBuild() -> void
    {
        NOT_BUILT;
    }

    auto BuildingFrontController::ShowEffectOnPlayerNear(EVisualEffect) -> void
    {
        NOT_BUILT;
    }

    auto BuildingFrontController::LandSmoke() -> void
    {
        NOT_BUILT;
    }

    auto BuildingFrontController::Rotate(Vector3) -> void
    {
        NOT_BUILT;
    }

    auto BuildingFrontController::OnOff() -> void
    {
        NOT_BUILT;
    }

    auto BuildingFrontController::UnLand() -> void
    {
        NOT_BUILT;
    }

    auto BuildingFrontController::DoDestroyWithEffect() -> void
    {
        NOT_BUILT;
    }

    auto BuildingFrontController::GetDoor() -> Transform&
    {
        NOT_BUILT;
        throw std::logic_error("not built");
    }

    auto BuildingFrontController::InitPerson() -> void
    {
        NOT_BUILT;
    }

    auto BuildingFrontController::ReinitPerson() -> void
    {
        NOT_BUILT;
    }

    auto BuildingFrontController::SetEnergyFromGenerators() -> void
    {
        NOT_BUILT;
    }

    auto BuildingFrontController::GetTotalDurability() const -> const Atribute&
    {
        NOT_BUILT;
        throw std::logic_error("not built");
    }

    auto BuildingFrontController::GetHealth() const -> float
    {
        NOT_BUILT_VALUE;
    }

    auto BuildingFrontController::IsDamaged() const -> bool
    {
        NOT_BUILT_VALUE;
    }

    auto BuildingFrontController::GetDamage() const -> int
    {
        NOT_BUILT_VALUE;
    }

    auto BuildingFrontController::Damage(float) -> bool
    {
        NOT_BUILT_VALUE;
    }

    auto BuildingFrontController::OnChangeHealth() -> void
    {
        NOT_BUILT;
    }

    auto BuildingFrontController::SetHealthRepair(float) -> void
    {
        NOT_BUILT;
    }

    auto BuildingFrontController::AddHealthRepair(float) -> void
    {
        NOT_BUILT;
    }

    auto BuildingFrontController::RepairByGold(const Player&) -> void
    {
        NOT_BUILT;
    }

    auto BuildingFrontController::DestroyBuildingToGold() -> void
    {
        NOT_BUILT;
    }

    auto BuildingFrontController::ShowDym() -> void
    {
        NOT_BUILT;
    }

    auto BuildingFrontController::HideDym() -> void
    {
        NOT_BUILT;
    }

    auto BuildingFrontController::AddPick(EPicType) -> void
    {
        NOT_BUILT;
    }

    auto BuildingFrontController::AddPickIfNoExist(EPicType) -> void
    {
        NOT_BUILT;
    }

    auto BuildingFrontController::RemovePick(EPicType) -> void
    {
        NOT_BUILT;
    }

    auto BuildingFrontController::ChangePick(EPicType, EPicType) -> void
    {
        NOT_BUILT;
    }

    auto BuildingFrontController::HasPick(EPicType) const -> bool
    {
        NOT_BUILT_VALUE;
    }

    auto BuildingFrontController::UpdatePics() -> void
    {
        NOT_BUILT;
    }

    auto BuildingFrontController::Select(const Ref<Material>&, ButtonControllerE) -> void
    {
        NOT_BUILT;
    }

    auto BuildingFrontController::UnSelect() -> void
    {
        NOT_BUILT;
    }

    auto BuildingFrontController::OnClick() -> void
    {
        NOT_BUILT;
    }

    auto BuildingFrontController::Action_Click() -> void
    {
        NOT_BUILT;
    }

    auto BuildingFrontController::CheckUpgrade() -> void
    {
        NOT_BUILT;
    }

    auto BuildingFrontController::ShowUpgrade(bool) -> void
    {
        NOT_BUILT;
    }

    auto BuildingFrontController::GetUpgradeTime() const -> int
    {
        NOT_BUILT_VALUE;
    }

    auto BuildingFrontController::AddLine(const Common::Building&) -> void
    {
        NOT_BUILT;
    }

    auto BuildingFrontController::ClearLines() -> void
    {
        NOT_BUILT;
    }

    auto BuildingFrontController::OnEnable() -> void {}

    auto BuildingFrontController::OnFrame() -> void {}

    auto BuildingFrontController::OnDestroy() -> void {}
}
