/*
 * Four const queries on PlayerActiveBonus, each with NOT_BUILT_VALUE as its whole body, so none of
 * them names a field of the bonus.
 */
#include "common/player/PlayerActiveBonus.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    bool PlayerActiveBonus::IsCount() const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerActiveBonus::GetFullCount() const
    {
        NOT_BUILT_VALUE;
    }

    bool PlayerActiveBonus::IsOver() const
    {
        NOT_BUILT_VALUE;
    }

    std::string PlayerActiveBonus::ToString() const
    {
        NOT_BUILT_VALUE;
    }
}
