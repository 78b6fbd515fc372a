/*
 * Defines the TutorialOptoins query with NOT_BUILT_VALUE as its whole body.
 */
#include "common/player/TutorialOptoins.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    bool TutorialOptoins::IsAdditionFinished() const
    {
        NOT_BUILT_VALUE;
    }
}
