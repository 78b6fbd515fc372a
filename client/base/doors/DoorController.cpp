#include "client/base/doors/DoorController.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(DoorController)

    auto DoorController::OnClick() -> void { NOT_BUILT; }

    auto DoorController::OpenClose(bool) -> void { NOT_BUILT; }

    auto DoorController::CloseDoor() -> void { NOT_BUILT; }

    auto DoorController::OnWake() -> void {  }
}
