#include "client/services/ReferallRewardController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(ReferallRewardController)

    void ReferallRewardController::Show(const Common::ReferalCodeRequest&)
    {
        NOT_BUILT;
    }
}
