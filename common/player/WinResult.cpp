/*
 * Defines the WinResult constructor with NOT_BUILT as its whole body.
 */
#include "common/player/WinResult.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    WinResult::WinResult(const Player& player, const TerraPlayer* terraPlayer, bool all)
    {
        NOT_BUILT;
    }
}
