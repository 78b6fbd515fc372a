#include "client/base/windows/DefenceUIController.h"

#include "base/Records.h"
#include "client/base/windows/BuildButtonController.h"
#include "client/base/windows/BuildingProgressImageController.h"
#include "client/base/windows/BuildingSkinsController.h"

namespace Trelvane::Client
{
    RECORDS(DefenceUIController)

    auto DefenceUIController::Show(EBuildingGroup) -> void { NOT_BUILT; }

    auto DefenceUIController::EnableGroup(EBuilding) -> void { NOT_BUILT; }

    auto DefenceUIController::OnPagesButtonClick(EBuilding) -> void { NOT_BUILT; }

    auto DefenceUIController::OnLeftRightClick(int) -> void { NOT_BUILT; }

    auto DefenceUIController::ControlButtonsOn() -> void { NOT_BUILT; }

    auto DefenceUIController::UpdatePriceText() -> void { NOT_BUILT; }

    auto DefenceUIController::Buy(int) -> void { NOT_BUILT; }

    auto DefenceUIController::BuildRobot(Object&) -> bool { NOT_BUILT_VALUE; }

    auto DefenceUIController::OnOkClick() -> void { NOT_BUILT; }

    auto DefenceUIController::OnCloseClick() -> void { NOT_BUILT; }

    auto DefenceUIController::OnRotateClick() -> void { NOT_BUILT; }

    auto DefenceUIController::OnCopyClick() -> void { NOT_BUILT; }

    auto DefenceUIController::OnRemoveClick() -> void { NOT_BUILT; }

    auto DefenceUIController::OnRepaireClick() -> void { NOT_BUILT; }

    auto DefenceUIController::OnBackClick() -> void { NOT_BUILT; }

    auto DefenceUIController::ShowProgress() -> void { NOT_BUILT; }

    auto DefenceUIController::HideProgress() -> void { NOT_BUILT; }

    auto DefenceUIController::ShowInfo(const BuildingType&, int) -> void { NOT_BUILT; }

    auto DefenceUIController::OnViewFromUpClick() -> void { NOT_BUILT; }

    auto DefenceUIController::MoveCam(Vector2) -> void { NOT_BUILT; }

    auto DefenceUIController::MoveCamDown() -> void { NOT_BUILT; }

    auto DefenceUIController::MoveCamTop() -> void { NOT_BUILT; }

    auto DefenceUIController::MoveCamRight() -> void { NOT_BUILT; }

    auto DefenceUIController::MoveCamLeft() -> void { NOT_BUILT; }

    auto DefenceUIController::OnEnable() -> void {  }

    auto DefenceUIController::OnDisable() -> void {  }
}
