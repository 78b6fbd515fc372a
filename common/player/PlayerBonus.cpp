#include "common/player/PlayerBonus.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    std::string PlayerBonus::ToString() const
    {
        NOT_BUILT_VALUE;
    }
}
