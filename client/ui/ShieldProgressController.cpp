#include "client/ui/ShieldProgressController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(ShieldProgressController)

    void ShieldProgressController::ShowHide(bool, float)
    {
        NOT_BUILT;
    }
}
