#include "client/dev/DeveloperToggle.h"

#include "base/NotBuilt.h"

namespace Trelvane::Client
{
    void DeveloperToggle::TryInitDev()
    {
        NOT_BUILT;
    }

    void DeveloperToggle::InitDev()
    {
        NOT_BUILT;
    }
}
