#include "client/lobby/LoadingTargetController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(LoadingTargetController)

    void LoadingTargetController::Show(Common::EMainTarget target, int, bool)
    {
        Target = target;
        NOT_BUILT;
    }
}
