#include "client/services/SocialButtonController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(SocialButtonController)

    void SocialButtonController::SetState(bool, State)
    {
        NOT_BUILT;
    }
}
