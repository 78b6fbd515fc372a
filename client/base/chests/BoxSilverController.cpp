#include "client/base/chests/BoxSilverController.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(BoxSilverController)

    auto BoxSilverController::OnClick() -> void { NOT_BUILT; }

    auto BoxSilverController::OnWake() -> void {  }

    auto BoxSilverController::OnDisable() -> void {  }

    auto BoxSilverController::OnDestroy() -> void {  }
}
