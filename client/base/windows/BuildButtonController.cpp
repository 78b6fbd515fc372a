#include "client/base/windows/BuildButtonController.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(BuildButtonController)

    auto BuildButtonController::Show(const Ref<Common::Building>&) -> void { NOT_BUILT; }

    auto BuildButtonController::ShowCost(bool) -> void { NOT_BUILT; }

    auto BuildButtonController::ShowCost() -> void { NOT_BUILT; }
}
