/*
 * Places the RECORDS entry of BattleCoinController in one source file.
 */
#include "client/battle/BattleCoinController.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(BattleCoinController)
}
