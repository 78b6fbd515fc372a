#include "client/battle/props/PodswetcaSingletonRoot.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(PodswetcaSingletonRoot)

    void PodswetcaSingletonRoot::OnDestroy()
    {
        NOT_BUILT;
    }
}
