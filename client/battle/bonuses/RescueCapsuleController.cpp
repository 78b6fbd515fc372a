#include "client/battle/bonuses/RescueCapsuleController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(RescueCapsuleController)

    bool RescueCapsuleController::LandResequeCapsule()
    {
        NOT_BUILT_VALUE;
    }

    void RescueCapsuleController::LandResqueCapsuleFree()
    {
        NOT_BUILT;
    }

    void RescueCapsuleController::LandResqueCapsuleFree(Person&)
    {
        NOT_BUILT;
    }

    void RescueCapsuleController::OnLandingFinish()
    {
        NOT_BUILT;
    }
}
