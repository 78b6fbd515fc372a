/*
 * Places the RECORDS entry of DayControl beside its Init method.
 */
#include "client/terrain/DayControl.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(DayControl)

    void DayControl::Init()
    {
        NOT_BUILT;
    }
}
