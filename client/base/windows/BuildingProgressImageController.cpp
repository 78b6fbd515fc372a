#include "client/base/windows/BuildingProgressImageController.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(BuildingProgressImageController)

    auto BuildingProgressImageController::Show(ResearchLine&, int, const Research&, const PlayerProgress<EBuilding>*) -> void { NOT_BUILT; }

    auto BuildingProgressImageController::OnBuildingButtonClick() -> void { NOT_BUILT; }
}
