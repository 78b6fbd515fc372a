/*
 * Places the RECORDS entry of CullingExt beside its one method.
 */
#include "client/terrain/CullingExt.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(CullingExt)

    void CullingExt::SwitchCulling(bool)
    {
        NOT_BUILT;
    }
}
