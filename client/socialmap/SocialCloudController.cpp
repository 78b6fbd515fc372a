#include "client/socialmap/SocialCloudController.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(SocialCloudController)

    void SocialCloudController::Show(bool, float)
    {
        NOT_BUILT;
    }

    void SocialCloudController::Close()
    {
        NOT_BUILT;
    }
}
