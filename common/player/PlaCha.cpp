/*
 * Holds the rank queries of PlaCha, the pairing of a player with one of his heroes.
 */
#include "common/player/PlaCha.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    EZvanie PlaCha::GetZvanie() const
    {
        NOT_BUILT_VALUE;
    }

    int PlaCha::GetZvanieRating() const
    {
        NOT_BUILT_VALUE;
    }
}
