/*
 * Only registers the two components; no logic runs here.
 */
#include "client/quests/achievements/AchiverMarks.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(AchiverTestController, TerraPlayerStatController)
}
