/*
 * Tests the CapitanGoOut bit of Addition, whatever other hint bits are set.
 */
#include "common/player/progress/TutorialOptoins.h"

#include "base/Records.h"

namespace Trelvane::Common
{
    RECORDS(TutorialOptoins)

    bool TutorialOptoins::IsAdditionFinished() const
    {
        return (ToNumber(Addition) & ToNumber(ETutorialExpress::CapitanGoOut)) != 0;
    }
}
