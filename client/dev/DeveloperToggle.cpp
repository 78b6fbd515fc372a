#include "client/dev/DeveloperToggle.h"

#include "base/NotBuilt.h"
#include "client/core/Statics.h"

namespace Trelvane::Client
{
    RESETS(Player, DeveloperToggle::IsDev)

    void DeveloperToggle::TryInitDev()
    {
        NOT_BUILT;
    }

    void DeveloperToggle::InitDev()
    {
        NOT_BUILT;
    }
}
