#include "client/battle/bonuses/TakedObjectController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(TakedObjectController)

    TakedObjectController* TakedObjectController::Create(ETrigger, Vector3)
    {
        NOT_BUILT_VALUE;
    }

    TakedObjectController* TakedObjectController::Create(EBonus, Vector3)
    {
        NOT_BUILT_VALUE;
    }

    TakedObjectController* TakedObjectController::Create(const AnyItem&, Vector3, const TakedObjectController*)
    {
        NOT_BUILT_VALUE;
    }

    void TakedObjectController::Init(const AnyItem&)
    {
        NOT_BUILT;
    }

    void TakedObjectController::OnStart()
    {
        NOT_BUILT;
    }

    void TakedObjectController::OnDestroy()
    {
        NOT_BUILT;
    }

    void TakedObjectController::OnTriggerEnter(Collider&)
    {
        NOT_BUILT;
    }
}
