/*
 * Defines the conversions between VictoryResults and VictoryResultsInt, one in each direction,
 * with NOT_BUILT_VALUE as their bodies.
 */
#include "common/player/VictoryResults.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    VictoryResults VictoryResultsInt::ToVictoryResults() const
    {
        NOT_BUILT_VALUE;
    }

    VictoryResultsInt VictoryResults::ToVictoryResultsInt() const
    {
        NOT_BUILT_VALUE;
    }
}
