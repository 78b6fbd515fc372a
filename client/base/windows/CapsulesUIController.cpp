#include "client/base/windows/CapsulesUIController.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(CapsulesUIController)

    auto CapsulesUIController::Show(EBuildingGroup) -> void { NOT_BUILT; }

    auto CapsulesUIController::OnBuildingsCapsulesNextPageClick() -> void { NOT_BUILT; }

    auto CapsulesUIController::OnBuildingsCapsulesPreviosPageClick() -> void { NOT_BUILT; }

    auto CapsulesUIController::OnDisable() -> void {  }
}
