#include "client/battle/buildings/BonusBuildingController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(BonusBuildingController)

    void BonusBuildingController::SetBuildingActive(bool)
    {
        NOT_BUILT;
    }

    void BonusBuildingController::OnChangeHealth()
    {
        NOT_BUILT;
    }

    void BonusBuildingController::BuildingOnClick()
    {
        NOT_BUILT;
    }

    void BonusBuildingController::OnStart()
    {
        NOT_BUILT;
    }

    void BonusBuildingController::OnEnable()
    {
        NOT_BUILT;
    }
}
