/*
 * Places the RECORDS entry of RTSTarget in one source file.
 */
#include "client/battle/RTSTarget.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(RTSTarget)

}
