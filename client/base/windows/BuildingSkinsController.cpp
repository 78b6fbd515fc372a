#include "client/base/windows/BuildingSkinsController.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(BuildingSkinController, BuildingSkinsController)

    auto BuildingSkinsController::Show(const BuildingType&, int, const OnChoice&) -> void { NOT_BUILT; }
}
