#include "client/base/windows/BuildButtonsController.h"

#include "base/Records.h"
#include "client/base/windows/BuildingSkinsController.h"

namespace Trelvane::Client
{
    RECORDS(BuildButtonsController)

    auto BuildButtonsController::Show(const Building&) -> void { NOT_BUILT; }

    auto BuildButtonsController::OnWake() -> void {  }
}
