/*
 * The text form of PlayerBonusDop, with NOT_BUILT_VALUE as its whole body.
 */
#include "common/player/PlayerBonusDop.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    std::string PlayerBonusDop::ToString() const
    {
        NOT_BUILT_VALUE;
    }
}
